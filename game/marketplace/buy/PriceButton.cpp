/*
 * Fills a buy button from an item's listing and the player's balance.
 */
#include "game/marketplace/buy/PriceButton.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/wallet_and_xp/Wallet.h"

namespace marketplace {

void ShowPrice(const Ref<Button>& button, const character::CharacterModelInfoData& item,
               std::string (*write)(const Decimal&)) {
    // Without a seller's listing the price isn't even looked up, and the button reads "N/A".
    auto price = item.SellerMarketplaceListingDto ? ListedPrice(item) : std::nullopt;
    bool isTooDear = price && wallet_and_xp::Wallet::Instance()->RealBalance() < *price;
    // Missing funds don't lock the button: at a price of 50 and a balance of 30 it is red but can
    // still be tapped.
    button->interactable = price.has_value();
    auto label = LabelOf(button);
    label->text = InlineTextSpriteData().GetFormat(CurrencySprite(item)) + " " + (price ? write(*price) : "N/A");
    label->autoSize = true;
    label->fontSizeMax = Normal;
    label->color = isTooDear ? Tone::Bad() : Tone::Ink();
}

}

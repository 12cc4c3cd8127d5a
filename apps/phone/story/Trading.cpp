/*
 * Sells and buys champs on the market by way of the app's pages. Offer and HearOfTheSale are the
 * seller's two ends of a sale and return to the home page, while BuyAChamp is the buyer's part and
 * stays in the inventory. Names and prices are passed as the text that the pages show, since they
 * also serve to find what to tap.
 */
#include "apps/phone/story/Trading.h"

#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "game/wallet_and_xp/Wallet.h"

using namespace engine;
using marketplace::CharacterMarketplaceCard;

std::string Money() { return wallet_and_xp::Wallet::Instance()->RealBalance().ToString(); }

void Offer(ScriptedPhone& phone, const std::string& champ, const std::string& price) {
    // The champ has to be among those that the arrow leads to, for paging stops only when his name
    // shows in capitals.
    phone.Tap("Champs");
    phone.WaitForButton("Sell");
    while (!phone.Shows(ToUpper(champ))) phone.Tap("›"), phone.Rest(1);
    phone.Tap("Sell");
    phone.Rest(1);
    phone.Type(price);
    phone.Tap("LIST FOR SALE");
    phone.Tap("CONFIRM");
    phone.WaitForButton("EDIT LISTING");
    phone.Picture("offer", 1);
    GoHome(phone);
}

Bought BuyAChamp(ScriptedPhone& phone, const std::function<bool(const character::CharacterModelInfoData&)>& fits) {
    phone.Tap("Market");
    phone.Rest(1);
    phone.Picture("market");
    Ref<CharacterMarketplaceCard> card;
    // The check does the searching as well: each time it finds nothing to buy it scrolls on, and
    // the wait calls it again.
    phone.WaitFor("the offer", [&] {
        Ref<ScrollView> list;
        for (const auto& shown : FindAll<CharacterMarketplaceCard>()) {
            if (!shown->CharacterInfoData) continue;
            list = shown->Owner().GetInParents<ScrollView>();
            // A champ that fits is taken only once his button can be tapped; until then the list
            // moves on.
            if (fits(*shown->CharacterInfoData) && CanBeReached(shown->buyButton)) return card = shown, true;
        }
        // Less than a full view, so that cards cut off at the edge come round again: of a view
        // 1000 high, 600 pass and 400 stay.
        if (list) phone.Scroll(*list, list->ViewSize().y * 0.6f);
        return false;
    });
    const character::CharacterModelInfoData& champ = *card->CharacterInfoData;
    // Copied as text before the purchase, so the result doesn't depend on the card. The price is
    // also part of the next button's text.
    Bought bought{champ.GetCharacterDisplayName(false).Str(), marketplace::PriceText(*marketplace::ListedPrice(champ))};
    phone.TapAt(MiddleOf(card->buyButton));
    phone.WaitForText("BUY THIS CHAMP?");
    phone.Picture("champ", 1);
    phone.Tap("BUY  " + bought.price);
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    phone.Picture("bought", 1);
    phone.Tap("GO TO INVENTORY");
    phone.Picture("inventory", 2);
    return bought;
}

void HearOfTheSale(ScriptedPhone& phone) {
    phone.Tap("Market");
    phone.WaitForText("SOLD!");
    phone.Picture("sold", 1);
    phone.Tap("OKAY");
    GoHome(phone);
}

/*
 * Reports that a seller opens the listing screen, acts on it, or hears that the item was sold. All
 * three describe the item as a champ. The first two go out under NFT_VIEW; the sold popup goes out
 * with the miscellaneous popups and adds the player's balances. Only the second carries a price
 * with its fees.
 */
#include "game/marketplace/bi/MarketplaceListingBi.h"

#include "game/bi/BiConstants.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"

namespace marketplace {

void MarketplaceListingBi::SendSellerListingViewOpen(const Record& record, const Text& triggerSource,
                                                     const Text& sectionName, const Text& errorMessage, bool nftState) {
    StrParams texts = {{Str0, BiConstants::VIEW_OPEN}, {Str3, triggerSource}, {Str4, ToLower(sectionName.Str())}};
    texts = Merged(texts, GetCommonStringParams(record, nftState));
    texts = Merged(texts, NonEmpty({{Str5, errorMessage}}));
    IntParams numbers = ItemFacts::Rarity(record);
    // Becomes 1 when there is no error message and 0 when there is one, in place of any Int0 that
    // the rarity table held.
    numbers[Int0] = errorMessage.IsEmpty();
    FloatParams progress = ItemFacts::Progress(record);
    // Only these two progress values are passed on; the other two events send the whole table.
    Send(BiConstants::NFT_VIEW, {texts, numbers, {{Float0, progress[Float0]}, {Float2, progress[Float2]}}});
}

void MarketplaceListingBi::SendSellerListingBi(const Text& eventType, const Text& eventValue, const Record& record,
                                               const Text& triggerSource, const Text& sectionName, bool nftState,
                                               const Decimal& price) {
    StrParams texts = {{Str0, eventType},
                       {Str1, eventValue},
                       {Str2, "listing_screen"},
                       {Str3, triggerSource},
                       {Str4, ToLower(sectionName.Str())}};
    // The price comes from the caller: an item not yet listed has none in its record, and PriceOf
    // would report 0. A price of 200 with fees of 5 and 3 reports fees of 10 and 6.
    texts = Merged(texts, SellerPrice(record, price));
    texts = Merged(texts, GetCommonStringParams(record, nftState));
    Send(BiConstants::NFT_VIEW, {texts, ItemFacts::Rarity(record), ItemFacts::Progress(record)});
}

void MarketplaceListingBi::SendMarketplaceSoldPopupView(const Text& eventType, const Text& ui_page,
                                                        const Text& cta_name, const Text& cta_shown, const Text& title,
                                                        const Text& subTitle, float coin_balance, float ticket_balance,
                                                        float token_balance, const Record& record) {
    // The currency is set by hand, since no price table that would bring it is merged in.
    StrParams texts = {{Str0, eventType}, {Str1, "nft_sold"},
                       {Str3, ui_page},   {Str4, cta_name},
                       {Str5, cta_shown}, {Str6, title},
                       {Str7, subTitle},  {Str17, GameConfigManager::Instance->GetRealCurrencyCode()}};
    FloatParams balances = {{Float3, coin_balance}, {Float4, ticket_balance}, {Float5, token_balance}};
    Send(Constant::MISC_POPUPS, {Merged(texts, GetCommonStringParams(record, false)), ItemFacts::Rarity(record),
                                 Merged(ItemFacts::Progress(record), balances)});
}

}

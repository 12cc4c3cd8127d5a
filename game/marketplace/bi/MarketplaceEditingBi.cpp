/*
 * Reports how a seller changes a price, from the click on editing to the result. Both events come
 * in two forms: with nftState they send champ facts under NFT_VIEW, without it pass facts under
 * the inventory page. The arguments alone pick the form, not the section name, so the caller has
 * to choose the one that fits the item.
 */
#include "game/marketplace/bi/MarketplaceEditingBi.h"

#include "game/bi/BiConstants.h"
#include "game/ui/panel/UiPage.h"

namespace marketplace {

namespace {

// Shared by both forms of the click, which differ in the item's facts and in the event's name.
StrParams EditClick(const Text& triggerSource, const Text& sectionName) {
    return {{Str0, BiConstants::CLICK},
            {Str1, "edit_the_listing"},
            {Str3, triggerSource},
            {Str4, ToLower(sectionName.Str())}};
}

/// The fees of the price until now, under other names than those of the new one.
StrParams FormerPrice(const StrParams& price) {
    // Moves the price and its two fees from fields 3 to 5 into 6 to 8, so that they can stand
    // beside the new ones. A former price of 100 with fees of 5 and 3 fills them with 100, 5 and
    // 3. The currency is left behind, as the new price brings it.
    return {{Float6AsText, price.Get(Float3AsText)},
            {Float7AsText, price.Get(Float4AsText)},
            {Float8AsText, price.Get(Float5AsText)}};
}

}

void MarketplaceEditingBi::SendListingEditClickBi(const Record& record, const Text& triggerSource,
                                                  const Text& sectionName, bool nftState) {
    StrParams texts = Merged(EditClick(triggerSource, sectionName), SellerPrice(record, PriceOf(record)));
    Send(BiConstants::NFT_VIEW, {Merged(texts, GetCommonStringParams(record, nftState)), ItemFacts::Rarity(record),
                                 ItemFacts::Progress(record)});
}

void MarketplaceEditingBi::SendListingEditClickBi(const Record& record, const Text& triggerSource,
                                                  const Text& sectionName) {
    StrParams texts = Merged(EditClick(triggerSource, sectionName), SellerPrice(record, PriceOf(record)));
    // The -1 is what CommonIntsOf gives for a pass, here set without asking the section.
    // FloatsOfChamps does ask, so the section must name passes for the floats to stay out.
    Send(EnumText(UiPage::CharacterInventory),
         {Merged(texts, ItemFacts::Pass(record)), Merged(ItemFacts::Rarity(record), {{Int0, -1}}),
          FloatsOfChamps(record, sectionName)});
}

// Both forms take eight arguments and are told apart by their types from the sixth on.
void MarketplaceEditingBi::SendSellerEditingBi(const Text& eventType, const Text& eventValue, const Record& record,
                                               const Text& triggerSource, const Text& sectionName, bool nftState,
                                               const Text& errorMsg, const Decimal& updatedPrice) {
    StrParams texts = {{Str0, eventType},
                       {Str1, eventValue},
                       {Str2, "edit_listing_screen"},
                       {Str3, triggerSource},
                       {Str4, ToLower(sectionName.Str())}};
    texts = Merged(texts, SellerPrice(record, updatedPrice));
    // The former price is read from the record, so the event must be built before the record takes
    // over the new price; otherwise both would read the same.
    texts = Merged(texts, FormerPrice(SellerPrice(record, PriceOf(record))));
    texts = Merged(texts, GetCommonStringParams(record, nftState));
    texts = Merged(texts, NonEmpty({{Str5, errorMsg}}));
    Send(BiConstants::NFT_VIEW, {texts, ItemFacts::Rarity(record), FloatsOfChamps(record, sectionName)});
}

void MarketplaceEditingBi::SendSellerEditingBi(const Text& eventType, const Text& eventValue, const Record& record,
                                               const Text& triggerSource, const Text& sectionName, const Text& errorMsg,
                                               const Decimal& updatedPrice, const Text& ctaList) {
    StrParams texts = {{Str0, eventType},
                       {Str1, eventValue},
                       {Str2, "edit_listing_popup"},
                       {Str3, triggerSource},
                       {Str4, ToLower(sectionName.Str())}};
    texts = Merged(texts, SellerPrice(record, updatedPrice));
    texts = Merged(texts, FormerPrice(SellerPrice(record, PriceOf(record))));
    texts = Merged(texts, ItemFacts::Pass(record));
    // The error is present only when there is one, and so is the list of buttons in Str6.
    texts = Merged(texts, NonEmpty({{Str5, errorMsg}, {Str6, ctaList}}));
    Send(EnumText(UiPage::CharacterInventory),
         {texts, Merged(ItemFacts::Rarity(record), {{Int0, -1}}), FloatsOfChamps(record, sectionName)});
}

}

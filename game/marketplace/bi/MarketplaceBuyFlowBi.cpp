/*
 * Reports what a player does while browsing and buying, always under the marketplace page's name.
 * Opening and clicking send just the place and the action. The events about an item start from
 * their own fields, merge in the buyer's price, the item's facts and the optional texts, and add
 * the numbers. The section name is put in lower case for the report, but goes unchanged to the
 * helpers that tell passes from champs.
 */
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"

#include "game/bi/BiConstants.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/ui/panel/UiPage.h"

namespace marketplace {

namespace {

// An empty text when the record has no seller's listing.
Text MarketplaceOf(const character::CharacterModelInfoData& record) {
    const auto& listing = record.SellerMarketplaceListingDto;
    return listing ? listing->Marketplace : Text();
}

}

void MarketplaceBuyFlowBi::SendMarketplaceViewOpen(const Text& sectionName, const Text& nftIds, int nftCount) {
    Send(EnumText(UiPage::Marketplace), {{{Str0, BiConstants::VIEW_OPEN},
                                          {Str3, EnumText(UiPage::Playground)},
                                          {Str4, ToLower(sectionName.Str())},
                                          {Str10, nftIds}},
                                         {{Int0, nftCount}}});
}

// No item is involved, so the event has texts only.
void MarketplaceBuyFlowBi::SendClick(const Text& eventType, const Text& eventValue, const Text& context,
                                     const Text& sectionName) {
    Send(EnumText(UiPage::Marketplace), {{{Str0, eventType},
                                          {Str1, eventValue},
                                          {Str2, context},
                                          {Str3, EnumText(UiPage::Playground)},
                                          {Str4, ToLower(sectionName.Str())}}});
}

void MarketplaceBuyFlowBi::SendBuyBi(const Text& eventType, const Text& eventValue, const Text& context,
                                     const Record& record, const Text& sectionName, const Text& popupHeader,
                                     const Text& popupSubHeader, const Text& ctaList) {
    StrParams texts = {{Str0, eventType},
                       {Str1, eventValue},
                       {Str3, EnumText(UiPage::Playground)},
                       {Str4, ToLower(sectionName.Str())},
                       {Str9, MarketplaceOf(record)},
                       {Str5, popupHeader},
                       {Str6, popupSubHeader}};
    // The listed price already has the fees in it, so BuyerPrice takes them out: 108 with fees of
    // 5 and 3 reports fees of 5 and 3, where SellerPrice would give 5.4 and 3.24.
    texts = Merged(texts, BuyerPrice(record));
    texts = Merged(texts, CommonStringsOf(record, sectionName));
    // Empty ones are dropped before the merge, so a missing context or list adds no field.
    texts = Merged(texts, NonEmpty({{Str2, context}, {Str7, ctaList}}));
    Send(EnumText(UiPage::Marketplace), {texts, CommonIntsOf(record, sectionName), ItemFacts::Progress(record)});
}

// Describes the item as a champ whatever the section; the section name only fills Str4 here.
void MarketplaceBuyFlowBi::SendMarketplacePopupView(const Text& eventType, const Text& eventValue, const Text& context,
                                                    const Record& record, const Text& sectionName,
                                                    const Decimal& currentAmount) {
    // The amount passed in gets Float6AsText, clear of the three that BuyerPrice fills.
    StrParams texts = {{Str0, eventType},
                       {Str1, eventValue},
                       {Str3, BiConstants::BOTTOM_MENU},
                       {Str4, ToLower(sectionName.Str())},
                       {Str9, ToLower(MarketplaceOf(record).Str())},
                       {Float6AsText, currentAmount.ToString()}};
    texts = Merged(texts, BuyerPrice(record));
    texts = Merged(texts, GetCommonStringParams(record, false));
    texts = Merged(texts, NonEmpty({{Str2, context}}));
    Send(EnumText(UiPage::Marketplace), {texts, ItemFacts::Rarity(record), ItemFacts::Progress(record)});
}

}

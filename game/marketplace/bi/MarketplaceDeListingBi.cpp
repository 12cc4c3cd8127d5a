/*
 * Reports the steps of ending a sale, with facts that follow the section, pass or champ. The page
 * and the trigger source are read from UiManager at the moment of the call, so send the event
 * before the page changes.
 */
#include "game/marketplace/bi/MarketplaceDeListingBi.h"

#include "game/ui/panel/UiManager.h"

namespace marketplace {

void MarketplaceDeListingBi::EndSaleBi(const Text&, const Text& eventType, const Text& eventValue, const Record& record,
                                       const Text& sectionName, const Text& context, const Text& popupError,
                                       const Text& ctaList) {
    StrParams texts = {
        {Str0, eventType}, {Str1, eventValue}, {Str3, *UiManager::TriggerSource}, {Str4, ToLower(sectionName.Str())}};
    texts = Merged(texts, CommonStringsOf(record, sectionName));
    texts = Merged(texts, NonEmpty({{Str2, context}, {Str5, popupError}, {Str6, ctaList}}));
    Send(GetScreenNameForEndSale(), {texts, CommonIntsOf(record, sectionName), FloatsOfChamps(record, sectionName)});
}

std::string MarketplaceDeListingBi::GetScreenNameForEndSale() {
    UiPage page = *UiManager::CurrentUiPage;
    // Only these two pages keep their own name; an event from the Playground page, for one, goes
    // out as CharacterInventory.
    bool isKnown = page == UiPage::Marketplace || page == UiPage::CharacterInfo;
    return std::string(EnumText(isKnown ? page : UiPage::CharacterInventory));
}

}

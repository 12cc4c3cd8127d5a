/*
 * Fills the scroll list with the countries and remembers the selected index. A clicked row comes
 * back through the list's callback to `SelectCell`, which scrolls it to the middle.
 */
#include "game/onboarding/ui/countrySelection/CountryCodeSelector.h"

#include "engine/ui/Layout.h"
#include "game/core/audio/AudioManager.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"

namespace onboarding::countrySelection {

void CountryCodeSelector::Show(int currentIndex) {
    Owner().SetActive(true);
    // The list must know its size to put a row in its middle.
    ForceRebuild(Get<Rect>());
    std::vector<ItemData> items;
    for (CountryInfo& country : CountryCodeInfoUtil::GetCountryList()) items.push_back({std::move(country)});
    scrollView->UpdateData(std::move(items));
    SelectCell(currentIndex);
    scrollView->OnCellClicked(WhileAlive(this, &CountryCodeSelector::SelectCell));
    // Puts the row in place at once, without the 0.3 second scroll that `SelectCell` asks for.
    scrollView->JumpTo(currentIndex, Alignment::Middle);
}

void CountryCodeSelector::SelectCell(int index) {
    // An empty list has nothing to select, so the remembered index stays as it was.
    if (scrollView->DataCount() == 0) return;
    currentSelectedIndex_ = index;
    scrollView->ScrollTo(index, 0.3, Ease::InOutQuint, Alignment::Middle);
    if (!OnSelectSound.empty()) AudioManager::Instance()->PlaySFX(OnSelectSound);
}

}

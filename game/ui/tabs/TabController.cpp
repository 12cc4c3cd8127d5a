/*
 * Keeps a row of tabs in step with one selected index. Initialize numbers the tabs by their place
 * in tabList and subscribes to their clicks, and SetSelected then hides them and shows one. A
 * click comes back through OnTabClicked and leaves as the controller's own OnTabSelected.
 */
#include "game/ui/tabs/TabController.h"

#include "engine/text/Strings.h"
#include "game/ui/widgets/BlockScreen.h"

namespace ui {

void TabController::OnEnabled() {
    if (!IsInitialized) Initialize({});
}

void TabController::Initialize(const Text& tabName) {
    IsInitialized = true;
    // A filled list is kept, so calling this again numbers the same tabs anew.
    if (tabList.empty()) tabList = Owner().GetAllInChildren<ITabItem>();
    for (size_t i = 0; i < tabList.size(); ++i) {
        const auto& tab = tabList[i];
        if (!tab) continue;
        tab->Initialize(this, static_cast<int>(i));
        // Emptied first, or a second Initialize would report each click twice.
        tab->OnTabSelected() = {};
        tab->OnTabSelected().Add(this, &TabController::OnTabClicked);
        tab->SetTabVisibility(true);
    }
    // An unknown name gives -1, which leaves the tabs hidden.
    SetSelected(tabName.IsEmpty() ? 0 : GetTabIndexByName(tabName));
}

void TabController::SetSelected(int tabIndex, const std::function<void()>& onSelectedComplete) {
    ResetTabs();
    // Stored before the range check, so after a bad index IsTabSelected by name answers false.
    SelectedIndex = tabIndex;
    if (!Has(tabIndex)) return;
    if (const auto& tab = TabAt(tabIndex)) tab->Show();
    if (onSelectedComplete) onSelectedComplete();
}

void TabController::ResetTabs() {
    for (const auto& tab : tabList)
        if (tab) tab->Hide();
}

int TabController::GetTabIndexByName(const Text& tabName) const {
    for (size_t i = 0; i < tabList.size(); ++i)
        if (tabList[i] && EqualsIgnoreCase(tabList[i]->TabName(), tabName)) return static_cast<int>(i);
    return -1;
}

Ref<ITabItem> TabController::GetTab(const Text& tabName) const {
    int index = GetTabIndexByName(tabName);
    return Has(index) ? TabAt(index) : Ref<ITabItem>();
}

void TabController::SetTabVisibility(const Text& tabName, bool visible) {
    if (auto tab = GetTab(tabName)) tab->SetTabVisibility(visible);
}

bool TabController::IsTabSelected(const Text& partOfName) const {
    if (!Has(SelectedIndex) || !TabAt(SelectedIndex)) return false;
    Text selected = GetTabName(SelectedIndex);
    return !selected.IsEmpty() && ContainsIgnoreCase(selected, partOfName);
}

void TabController::OnTabClicked(int index, Text tabName, bool available) {
    OnTabSelected(index, tabName, available);
    BlockScreen();
}

}

/*
 * Keeps two choices apart: the sub-tab that opens next, and the last available one tapped.
 * `SetTabToInitialize` sets the first, and `OpenChosenTab` acts on it. Taps reach `OnTabSelected`
 * once `RegisterEvents` has subscribed, and `ForgetChoice` goes back to the first tab.
 */
#include "game/ui/tabs/SubTabs.h"

#include "game/ui/tabs/TabController.h"

namespace launchpad {

void SubTabs::ChangeTab(Ref<ITabInfo> tabInfo) {
    // The new content is current before the old one resets. Passing the current content again
    // resets it.
    PreviousTabInfo = std::exchange(CurrentTabInfo, tabInfo);
    if (PreviousTabInfo) PreviousTabInfo->Reset();
}

void SubTabs::SetTabToInitialize(const Text& name) {
    // Comes first, as the names and indices below are asked of the controller.
    if (!tabController->IsInitialized) tabController->Initialize({});
    TabToInitialize = name.IsEmpty() ? tabController->GetTabName(0) : name;
    TabIndexToInitialize = tabController->GetTabIndexByName(TabToInitialize);
}

void SubTabs::SetTabVisibility(const Text& name, bool visible) { tabController->SetTabVisibility(name, visible); }

void SubTabs::RegisterEvents() {
    // The lambda calls the virtual method, so a derived page's override hears the taps too.
    taps_ = tabController->OnTabSelected.Add(
        [this](int index, Text name, bool available) { OnTabSelected(index, name, available); });
}

void SubTabs::OnTabSelected(int index, const Text& name, bool available) {
    // Runs before the choice is stored, so the initializer still sees the previous
    // `SelectedTabName`.
    if (auto initializer = GetTabInitializer(name)) InitializeTab(available, initializer);
    if (!available) return;
    SelectedTabName = name;
    SelectedTabIndex = index;
}

void SubTabs::InitializeTab(bool available, const std::function<void()>& initializer) {
    // `OpenChosenTab` passes the initializer unchecked, so it may be null here.
    if (available && initializer) initializer();
}

void SubTabs::OpenChosenTab() {
    tabController->Initialize({});
    for (const std::string& name : SetTabsToDisable()) SetTabVisibility(name, false);
    tabController->SetSelected(TabIndexToInitialize, [this] {
        // Without a chosen name, the index names the tab.
        Text name = TabToInitialize.IsEmpty() ? tabController->GetTabName(TabIndexToInitialize) : TabToInitialize;
        InitializeTab(tabController->IsTabAvailable(TabIndexToInitialize), GetTabInitializer(name));
    });
}

void SubTabs::ForgetChoice() {
    if (CurrentTabInfo) CurrentTabInfo->Reset();
    PreviousTabInfo = CurrentTabInfo = nullptr;
    SelectedTabIndex = TabIndexToInitialize = 0;
    // An empty bar has no tab 0 to ask for.
    TabToInitialize = tabController->tabList.empty() ? Text() : tabController->GetTabName(0);
}

}

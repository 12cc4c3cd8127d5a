#pragma once

#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/ui/tabs/ITabItem.h"

namespace ui {

/// A row of tabs of which one is selected. After a click on another one the screen takes no touches for a moment.
class TabController : public Component {
public:
    /// Index, name, and whether the tab was available.
    Event<int, Text, bool> OnTabSelected;
    int SelectedIndex = 0;
    bool IsInitialized = false;
    /// Collected once, from the active objects below.
    std::vector<Ref<ITabItem>> tabList;

    /// Selects the tab of that name, or the first one without a name.
    void Initialize(const Text& tabName);
    /// With an index outside the list no tab is shown, and the callback isn't called.
    void SetSelected(int tabIndex, const std::function<void()>& onSelectedComplete = nullptr);
    void ResetTabs();

    // Names are compared in any letter case.

    /// -1 when there is none.
    int GetTabIndexByName(const Text& tabName) const;
    Ref<ITabItem> GetTab(const Text& tabName) const;
    Text GetTabName(int index) const { return TabAt(index)->TabName(); }
    bool IsTabAvailable(int index) const { return TabAt(index)->TabAvailable(); }
    void SetTabAvailable(int index, bool available) { TabAt(index)->SetTabAvailable(available); }
    void SetTabVisibility(int index, bool visible) { TabAt(index)->SetTabVisibility(visible); }
    void SetTabVisibility(const Text& tabName, bool visible);
    bool IsTabSelected(int index) const { return index == SelectedIndex; }
    /// Any part of the selected tab's name will do.
    bool IsTabSelected(const Text& partOfName) const;

    void OnEnabled() override;

private:
    bool Has(int index) const { return index >= 0 && static_cast<size_t>(index) < tabList.size(); }
    const Ref<ITabItem>& TabAt(int index) const { return tabList.at(static_cast<size_t>(index)); }
    void OnTabClicked(int index, Text tabName, bool available);
};

}

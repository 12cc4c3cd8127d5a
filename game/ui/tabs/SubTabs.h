#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/data/Text.h"
#include "engine/event/Event.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace ui {
class TabController;
}

namespace launchpad {

/// A bar of sub-tabs with their contents, as pages of the lobby and screens outside it have one.
class SubTabs : public ITabInfoChanger {
public:
    Ref<TabController> tabController;
    /// The last one that was tapped while it was available.
    int SelectedTabIndex = 0;
    Text SelectedTabName;
    /// The one that opens next.
    int TabIndexToInitialize = 0;
    Text TabToInitialize;

    void ChangeTab(Ref<ITabInfo> tabInfo) override;
    /// The first one without a name.
    void SetTabToInitialize(const Text& name);
    void SetTabVisibility(const Text& name, bool visible);

    virtual void RegisterEvents();
    virtual void UnregisterEvents() { taps_ = {}; }
    virtual void OnTabSelected(int index, const Text& name, bool available);
    virtual void InitializeTab(bool available, const std::function<void()>& initializer);
    /// What fills this sub-tab; may be null.
    virtual std::function<void()> GetTabInitializer(const Text& name) = 0;
    /// Their names.
    virtual std::vector<std::string> SetTabsToDisable() { return {}; }

protected:
    void OpenChosenTab();
    void ForgetChoice();

private:
    Subscription taps_;
};

}

#pragma once

#include <vector>

#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace launchpad {

/// What every lobby has: pages side by side on a strip, and a footer.
class LaunchpadPanelBase : public Panel, public ILaunchpadPanel {
public:
    /// From left to right.
    std::vector<Ref<LaunchpadtabBase>> launchpadtabs;

    UiPage CurrentPage() const override { return currentTab; }
    /// None when the strip has no such page.
    Ref<LaunchpadtabBase> GetLaunchpadTab(UiPage page) const;

    bool HasTab(UiPage page) const override { return static_cast<bool>(GetLaunchpadTab(page)); }
    Ref<LaunchpadtabBase> GetTabPage(UiPage page) const override;
    void ShowFooter(bool immediately) override;
    void HideFooter(bool immediately) override;

protected:
    /// From the saved page to another one. Places are pixels on the screen.
    struct Move {
        Ref<LaunchpadtabBase> oldTab, newTab;
        bool moveRight;
        float width;

        float Middle() const { return std::floor(width / 2); }
        float LeavePlace() const { return moveRight ? -2 * width : 2 * width; }
    };
    Move MoveTowards(UiPage page) const;

    UiPage currentTab = UiPage::None;
    bool isFirstTime = true;
};

}

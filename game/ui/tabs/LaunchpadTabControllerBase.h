#pragma once

#include "game/ui/tabs/LaunchpadtabBase.h"
#include "game/ui/tabs/SubTabs.h"

namespace launchpad {

/// A page of the lobby with sub-tabs. Once it was left, it opens on the first of them again.
class LaunchpadTabControllerBase : public LaunchpadtabBase, public SubTabs {
public:
    static constexpr double screenBlockDuration = 0.6;

    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;
    void OnTabSelected(int index, const Text& name, bool available) override;
};

}

/*
 * Declares the lobby's leaderboard page, which joins a launchpad tab, the page interface and a
 * back-button listener around one screen handler. The variant in `scripts` inherits all of this
 * behaviour and differs only in the tab it reports.
 */
#pragma once

#include "engine/tween/Tween.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace leaderboard {

class LeaderboardUIHandler;

/// The leaderboard as a page that slides in over the home page.
class LeaderboardTab : public launchpad::LaunchpadtabBase,
                       public launchpad::ILeaderboardPage,
                       public IDeviceBackListener {
public:
    Ref<LeaderboardUIHandler> leaderboardUIHandler;

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab2; }
    UiPage GetUiPage() const override { return UiPage::Leaderboard; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;
    // Holds one callback, so a new one replaces the old. The next HideTab calls it with false and
    // drops it, so it has to be set again for each showing.
    void SetCallbackOnHide(std::function<void(bool)> callback) { onHide = std::move(callback); }
    void OnClose() { HideTab(); }
    bool OnDeviceBack() override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SlideTo(float screenWidths);

    TweenHandle slide_;
};

namespace scripts {

/// The game's own.
class LeaderboardTab : public leaderboard::LeaderboardTab {
public:
    // Overrides the Tab2 of the base; GetUiPage stays the same for both.
    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab5; }
};

}

}

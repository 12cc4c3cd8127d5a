#pragma once

#include "game/leaderboard/screen/LeaderboardUIHandler.h"
#include "game/ui/panel/Panel.h"

namespace leaderboard {

/// The leaderboard as a screen of its own. The lobby shows it as a `LeaderboardTab` instead.
class LeaderboardPanel : public Panel {
public:
    Ref<LeaderboardUIHandler> leaderboardUIHandler;

    void Show() override {
        RegisterBackButtonListener();
        Owner().SetActive(true);
        leaderboardUIHandler->FetchData();
    }
    void Hide() override {
        UnregisterBackButtonListener();
        Owner().SetActive(false);
    }
};

}

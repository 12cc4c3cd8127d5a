#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"

namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

/// Covers the daily contest's card once the day's plays are used up, and says how it went.
class EventMission : public Component {
public:
    static constexpr const char* PENDING_NOTIFICATION = "Checkout other contest until the result is out";
    static constexpr const char* RESULT_NOTIFICATION = "Comeback again for a exciting new category";
    static constexpr const char* LOSE_RESULT_MESSAGE = "There's always next time!";
    static constexpr const char* PENDING_RESULT_MESSAGE = "Contest in Progress";

    /// It plays "Win" or "Loss" once in an occurrence.
    Ref<Animator> completeAnimation;
    Ref<Label> headerName, notification, resultMessage;
    Ref<SceneObject> winSparkle;
    /// With the currency's picture and the amount.
    std::string WIN_RESULT_MESSAGE = "You Won {0} {1}";

    void CheckDailyMissionStatus(const profile::MatchHistory& history, const gameContent::BattleEvent& event);
    void ShowEventMission(bool show) { Owner().SetActive(show); }
    void OnStarterPackClosed(bool isClosed) { isPopUpClose_ = isClosed; }
    void OnStripePanelClosed() { isPopUpClose_ = true; }

private:
    void Show(const gameContent::BattleEvent& event, std::string result, std::string hint);
    void ShowMissionComplete(bool isWin, const gameContent::BattleEvent& event);
    static Routine ShowCompleteAnimation(Ref<EventMission> mission);

    bool isWin_ = false, isPopUpClose_ = false;
};

}

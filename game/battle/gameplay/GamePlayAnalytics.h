#pragma once

#include "game/Namespaces.h"

namespace battle {

class BattleSession;

/// The moments of a running match, each as the event of a one-on-one or of an asynchronous tournament.
struct GamePlayAnalytics {
    // Why a game is over.
    static constexpr const char* ResultReceived = "game_result_received";
    static constexpr const char* OpponentAbandoned = "opponent_abandoned";
    static constexpr const char* PauseResume = "pause_resume";
    static constexpr const char* SelfAbandoned = "self_abandoned";

    static void ScreenOpened(BattleSession& session);
    static void GameStarted(const BattleSession& session);
    static void GameOver(const BattleSession& session, const char* reason);
    static void Reconnected(const BattleSession& session);
    static void LookingForNewOpponent(const BattleSession& session);
};

}

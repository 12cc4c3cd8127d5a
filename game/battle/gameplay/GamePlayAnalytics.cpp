/*
 * Sends the analytics events for the moments of a match. The methods that serve both kinds first
 * ask the session whether it is an asynchronous tournament; if so the event is filled from
 * TournamentBiData, else from the session itself. For a tournament ScreenOpened has to run first,
 * since it sets the start time in the data that the later events send.
 */
#include "game/battle/gameplay/GamePlayAnalytics.h"

#include "game/battle/bi/GamePlayBi.h"
#include "game/battle/bi/TournamentGamePlayBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

namespace {

// Dereferences battleEvent, so it serves only sessions that have one; the callers ask
// IsAsyncTournament first.
TournamentGamePlayBi Tournament(const BattleSession& session) {
    return TournamentGamePlayBi::For(*session.battleEvent);
}

}

void GamePlayAnalytics::ScreenOpened(BattleSession& session) {
    if (session.IsAsyncTournament()) {
        // Stamped before the event goes out, for the same data is sent with it.
        session.TournamentBiData.GameStartTime = TimeUtility::GetServerTime();
        return Tournament(session).SendViewOpenBi(session.TournamentBiData);
    }
    if (!session.battleEvent || session.battleEvent->IsSinglePlayerBattleEvent()) return;
    GamePlayBi().SendViewOpenBi(session, "waiting_for_opponent", "game_loader_view",
                                GameConstants::CONTEXT_OPPONENT_GAME_LOADING);
}

void GamePlayAnalytics::GameStarted(const BattleSession& session) {
    if (session.IsAsyncTournament()) return Tournament(session).SendGameStartBi(session.TournamentBiData);
    GamePlayBi().SendViewOpenBi(session, "game_start", "game_view", "playground");
}

void GamePlayAnalytics::GameOver(const BattleSession& session, const char* reason) {
    if (session.IsAsyncTournament()) return Tournament(session).SendGameOverBi(session.TournamentBiData, reason);
    GamePlayBi().SendViewOpenBi(session, "game_over", "game_view", {}, reason);
}

void GamePlayAnalytics::Reconnected(const BattleSession& session) {
    if (session.IsAsyncTournament()) {
        // The loss is reported only now, together with the return, so a loss without a return
        // sends neither from here.
        SingleEntryTournamentGamePlayBi().SendInternetDisconnectedBi(session.TournamentBiData);
        return SingleEntryTournamentGamePlayBi().SendInternetConnectedBi(session.TournamentBiData, "reconnected");
    }
    GamePlayBi().SendGamePlayBi(session, "popup", "internet_disconnected", "reconnecting");
    GamePlayBi().SendGamePlayBi(session, "state_change", "internet_disconnected", "reconnected");
}

void GamePlayAnalytics::LookingForNewOpponent(const BattleSession& session) {
    GamePlayBi().SendGamePlayBi(session, "state_change", "looking_for_new_opponent", "game_loader_view",
                                GameConstants::CONTEXT_OPPONENT_DISCONNECTED);
}

}

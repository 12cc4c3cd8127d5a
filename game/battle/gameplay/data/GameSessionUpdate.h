#pragma once

#include <memory>

#include "game/authentication/LeanUser.h"
#include "game/battle/flow/GameResult.h"

namespace battle {

class BattleSession;

ENUM(InBattleUpdate, viewSetUp, gameLoader, partialMatchUpdate, findMatch, matchFound, loadWebView, addEngineView,
     gameReady, showStartPlaying, gameOver, gameResult, roundUpdate, showInternetDisconnected, showInternetConnected,
     forfeited, startReconnectCountDown, internetCountDownUpdate, hideInternetDisconnected, opponentLeft,
     updateOpponentWaitCountDown, endOpponentWaitCountDown, opponentFailedToConnect)
ENUM(InBattleFreqUpdate, userScoreUpdate, timeUpdate)

/// News for the game-play screen. Each kind fills only the fields that it needs; times are seconds.
struct GameSessionUpdate {
    InBattleUpdate update = InBattleUpdate::viewSetUp;
    Text message;
    std::optional<int32_t> totalTime, remainingTime;
    Text userId;
    std::optional<int32_t> score;
    std::optional<GameResult> result;
    std::optional<int32_t> rank;
    std::optional<bool> gameEnded;
    Text loaderMessage;
    std::optional<int32_t> remainingRound;
    std::shared_ptr<BattleSession> battleSession;
    std::optional<int32_t> playerCount;
    std::vector<authentication::LeanUser> players;
};

/// The news that come often: a score, or the time that is left.
struct GameSessionFreqUpdate {
    InBattleFreqUpdate update = InBattleFreqUpdate::userScoreUpdate;
    std::optional<int32_t> remainingTime;
    Text userId;
    std::optional<int32_t> score;
};

}

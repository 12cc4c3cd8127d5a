#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "game/Namespaces.h"
#include "game/common/gameInteraction/GamePlayEvent.h"

namespace battle {

ENUM(GameUpdate, gameLoaded, gameLoadedAndResetted, gameStarted, playersState, timeOver, lifeOver, allOpponentsLeft,
     remainingTime, scoreUpdate, gameEnded, highScore, userScoreOnGameEnd, gameLoadFailed, roundChanged,
     embeddedGameDisconnected, embeddedGameMatchFailed, gamePlayEvent, showResult, setCustomData)
ENUM(TutorialUpdate, skipped, completed, loaded, loadingFailed, action)

/// Both come from the game at the end of a round, and are absent before.
using PlayerStats = std::optional<std::vector<int32_t>>;
using AdaptiveBotIds = std::optional<std::vector<std::string>>;

/// One thing that happened in the embedded game. Each kind fills only the fields that it needs.
struct GamePlayUpdate {
    GameUpdate update = GameUpdate::gameLoaded;
    /// Seconds.
    std::optional<int32_t> remainingTime;
    Text message;
    std::optional<int32_t> maxScore;
    std::optional<int32_t> remainingRound;
    Text eventPayLoad;
    std::optional<int32_t> score;
    /// An `EmbeddedGameSummary` as JSON.
    Text gamePlayerState;
    std::optional<gameInteraction::GamePlayEvent> gamePlayEvent;
    /// None for the player himself.
    Text userId;
    PlayerStats playerStats;
    AdaptiveBotIds adaptiveBotIds;
};

/// Hears the reports of a `GamePlayModule`.
class IGameStateListener {
public:
    virtual ~IGameStateListener() = default;
    virtual void UpdateGameState(const GamePlayUpdate& update) = 0;
};

}

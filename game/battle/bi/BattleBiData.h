#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "engine/data/Text.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace gameContent {
struct BattleEvent;
struct GameData;
}

namespace battle {

ENUM(BattleMatchType, regular, rematch, fue)

/// What analytics says about one match. The steps of the battle fill it while they run.
struct BattleBiData {
    using MatchType = BattleMatchType;

    /// The challenge points that the last match has earned; answered by whoever keeps the challenges.
    static inline Global<Query<int32_t>> SeasonPointsEarned;

    BattleBiData(std::shared_ptr<gameContent::GameData> gameData, std::shared_ptr<gameContent::BattleEvent> battle,
                 MatchType matchType);

    std::shared_ptr<gameContent::GameData> GameData;
    std::shared_ptr<gameContent::BattleEvent> Battle;
    Text MatchRequestId;
    MatchType matchType;
    /// Seconds of the server's clock; -1 for not yet.
    int32_t RequestTime = -1, MatchedTime = -1, GameStartTime = -1;
    bool IsTestMatch = false;
    std::string EventType;
    /// How an asynchronous match was made.
    Text AsyncMode;

    MatchType Type() const { return matchType; }
    /// "BATTLE_multi_player"
    std::string GetBattleGameType() const;
    static int32_t GetSeasonPoints() { return (*SeasonPointsEarned)().value_or(0); }
    /// Only asynchronous events have one.
    void SetAsyncMatchType(std::string type);
    void ResetOnNewGame();

    /// Its selected mode is released to administrators only. False for none.
    static bool IsTestGame(const gameContent::GameData* game);
};

}

#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/battle/bi/BattleBiData.h"
#include "game/tournament/data/EntryResultData.h"

namespace tournament {
struct AsyncTournamentResult;
struct BattleSessionResult;
}

namespace battle {

/// What analytics says about one match of an asynchronous tournament. A figure that isn't known is -1.
struct TournamentBiData {
    /// The standings and the game may be null.
    TournamentBiData(std::shared_ptr<gameContent::BattleEvent> battle,
                     std::shared_ptr<tournament::BattleSessionResult> sessionResult,
                     const std::shared_ptr<gameContent::GameData>& gameData);

    /// Seconds of the server's clock.
    int64_t RequestTime = 0, GameStartTime = 0;
    std::shared_ptr<gameContent::BattleEvent> Battle;
    std::shared_ptr<tournament::BattleSessionResult> SessionResult;
    /// The ids of the session group and of the game session.
    Text RequestId, InstanceId;
    Text TriggerSource;
    Text MatchAbandoned;
    /// These two come from the result screen.
    int32_t CurrentScore = 0;
    std::vector<tournament::EntryResultData> EntryResult;
    bool IsTestMatch = false;

    /// The player's line of the standings, or null.
    const tournament::AsyncTournamentResult* SelfTournamentResult() const;
    int32_t HighestScore() const;
    int32_t UserGamePlayHighScore() const;
    /// What the player's entries count together: the best one, or their sum.
    int32_t UserResultHighestScore() const;
    int32_t UserRank() const;
    int32_t SlotFilled() const;
    int32_t SlotRequiredToComplete() const;
    /// The player's rewards are counted with real money first.
    float UserFirstReward() const { return UserReward(0); }
    float UserSecondReward() const { return UserReward(1); }
    static int32_t GetSeasonPoints() { return BattleBiData::GetSeasonPoints(); }

private:
    float UserReward(size_t index) const;
};

}

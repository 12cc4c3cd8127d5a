#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "game/gameContent/data/BattleMatch.h"

namespace match {

ENUM(BullseyeGameMode, TimeBased, RoundBased)

/// The settings of a target match.
struct BullseyeMatch {
    BullseyeGameMode gameMode = BullseyeGameMode::TimeBased;
    float minBallSpeed = 15, maxBallSpeed = 45;
    float bullseyeSpeed = 0;
    int courtIndex = 0;
    /// Seconds of play.
    float totalTime = 0;
    std::vector<int> ballsPerRound;
    std::vector<std::string> bullsEyeSequence;
    int targetScore = 0;
};
RECORD(BullseyeMatch, gameMode, minBallSpeed, maxBallSpeed, bullseyeSpeed, courtIndex, totalTime, ballsPerRound,
       bullsEyeSequence, targetScore)

/// What a host says of a match beyond the records that all its games share. Travels as JSON text.
struct RalvantoGameSpecificData {
    /// 0: the match's own.
    int PointsToWin = 0;
    bool bullsEye = false;
    std::optional<BullseyeMatch> bullsEyeMatchData;
    /// Points are health.
    std::optional<gameContent::BattleMatch> battleMatchData;
    int courtIndex = 5;
    bool IsStoryMode = false;
};
RECORD(RalvantoGameSpecificData, PointsToWin, bullsEye, bullsEyeMatchData, battleMatchData, courtIndex, IsStoryMode)

}

#pragma once

#include <string>
#include <vector>

#include "engine/data/Enum.h"

namespace match {

class GameInstance;

/// In this order the host gets a match's statistics.
ENUM(DarizeStatsEnum, CleanWin, ServeVolleyWin, LongRallyCount, RiskyAffairCount, ServiceAceCount, CritShotCount,
     SlamShotCount, WinDeuce, BaselineWinCount, BallHitCount, LobShotWinnerCount, BullseyeCenterHitCount,
     RacketAbilityUsageCount, FeetAbilityUsageCount, BodyAbilityUsageCount, HeadAcessoryAbilityUsageCount)

/// What the player did in a match, from which the host counts quests.
class MatchStatistics {
public:
    static std::vector<int> Of(const GameInstance& game);
    /// A line for each, for the log.
    static std::string ToText(const std::vector<int>& statistics);
};

}

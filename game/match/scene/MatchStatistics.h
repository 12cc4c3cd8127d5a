#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Enum.h"

namespace match {

class GameInstance;

/// In this order the host gets a match's statistics.
ENUM(DarizeStatsEnum, CleanWin, ServeVolleyWin, LongRallyCount, RiskyAffairCount, ServiceAceCount, CritShotCount,
     SlamShotCount, WinDeuce, BaselineWinCount, BallHitCount, LobShotWinnerCount, BullseyeCenterHitCount,
     RacketAbilityUsageCount, FeetAbilityUsageCount, BodyAbilityUsageCount, HeadAcessoryAbilityUsageCount)

/// What the player did in a match, for analytics and the server. The quests of `game/backend` don't count it yet.
class MatchStatistics {
public:
    static std::vector<int> Of(const GameInstance& game);
    /// A line for each, for the log.
    static std::string ToText(const std::vector<int>& statistics);
    /// Counts one up, for developers. Answers what to show, or none for what isn't counted during a match.
    static std::optional<std::string> Increase(GameInstance& game, DarizeStatsEnum which);
};

}

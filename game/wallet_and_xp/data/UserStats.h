/*
 * A plain record of match statistics without any logic; every count and score starts at 0 and the
 * daily lists start empty.
 */
#pragma once

#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// How the player has done in his matches.
struct UserStats {
    int64_t winCount = 0;
    int32_t winStreak = 0, bestWinStreak = 0;
    int64_t bestScore = 0, todaysBestScore = 0, matchesPlayed = 0;
    float todaysAverageScore = 0, todaysGamesPlayed = 0;
    std::vector<float> dailyWinPercentages;
    std::vector<int32_t> dailyCashGamesPlayed, dailyCoinGamesPlayed, dailyInvites;
};
// The fields are named here a second time, so a change to the struct has to be made in both
// places.
RECORD(UserStats, winCount, winStreak, bestWinStreak, bestScore, todaysBestScore, matchesPlayed, todaysAverageScore,
       todaysGamesPlayed, dailyWinPercentages, dailyCashGamesPlayed, dailyCoinGamesPlayed, dailyInvites)

}

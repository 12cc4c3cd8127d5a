#pragma once

#include "game/leaderboard/bi/LeaderboardBi.h"
#include "game/leaderboard/data/ChallengeLeaderBoardEventDto.h"
#include "game/leaderboard/list/LeaderboardScroller.h"

namespace leaderboard {

/// What the screen knows for its analytics events, as of the latest answers.
struct LeaderboardAnalytics : ClaimValues {
    launchpad::RankContext rank;
    bool meetsUnlockRule = false;

    LeaderboardAnalytics() { challenge.minSlots = -1; }

    void TakeRound(const SocialLeaderboardResponse& round);
    void TakeEvent(const ChallengeLeaderBoardEventDto& event);
};

}

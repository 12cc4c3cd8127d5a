#pragma once

#include "game/challenges/data/UserChallengesResponseData.h"

namespace challenges {

/// A quest with the player's progress in it.
struct ChallengeProgressCardView {
    UserChallengeDetailsDto userChallengeDetails;
    gameContent::ChallengeList challengeList;
    /// 1 for one of today's quests, 0 for one of the season's.
    int dailyChallenge = 0;
};

}

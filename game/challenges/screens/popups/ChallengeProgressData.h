#pragma once

#include <vector>

#include "game/core/data/RewardsList.h"

namespace gameContent {
struct ChallengeDataEvent;
}

namespace challenges {

struct UserChallengesResponseData;

/// How much of one kind a season can pay, and how much of that the player has collected.
struct ChallengeProgressData {
    float maxValue = 0, currentValue = 0;
    gameContent::RewardType rewardType{};

    /// In the order in which the kinds first appear: daily quests, season quests, milestones.
    static std::vector<ChallengeProgressData> OfSeason(const gameContent::ChallengeDataEvent& season,
                                                       const UserChallengesResponseData& progress);
};

}

/*
 * Describes a milestone and its reward. Reward and RewardType look at the first entry of
 * rewardsList alone, and RewardType turns an empty list into NoReward.
 */
#pragma once

#include "engine/text/Strings.h"
#include "game/gameContent/data/ChallengeList.h"

namespace gameContent {

/// One stop on a season's track.
struct MilestoneData {
    int32_t milestone = 0;
    int32_t id = 0;
    int32_t requiredCPPoints = 0;
    Text rewardsTier;
    GiftBoxType giftbox{};
    std::vector<RewardsList> rewardsList;
    /// Set by the screens.
    bool IsLastMilestone = false;

    // Letter case doesn't matter, so "Premium" counts as well.
    bool IsPremium() const { return EqualsIgnoreCase(rewardsTier, "premium"); }
    /// Null when there is none.
    const RewardsList* Reward() const { return rewardsList.empty() ? nullptr : &rewardsList.front(); }
    gameContent::RewardType RewardType() const {
        return Reward() ? Reward()->dailyRewardType : gameContent::RewardType::NoReward;
    }
};
RECORD(MilestoneData, milestone, id, requiredCPPoints, rewardsTier, giftbox, rewardsList)

}

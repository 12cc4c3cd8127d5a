#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "game/core/data/RewardsList.h"

namespace wallet_and_xp {

ENUM(UserXPUpdateReason, GAME_END, USER_REQUEST, UNKNOWN, DAILY_REWARD)

/// One thing that a new level brings.
struct LevelReward {
    Text image, title, subTitle;
    std::optional<gameContent::Reward> reward;
    Text rewardType;
    int64_t virtualAmount = 0, depositAmount = 0, bonusAmount = 0;
    Text currencyCode, currencyType;
};
RECORD(LevelReward, image, title, subTitle, reward, rewardType, virtualAmount, depositAmount, bonusAmount, currencyCode,
       currencyType)

/// The player's level, and what it was before the last change.
struct UserXPResponse {
    /// An empty bar still shows a sliver.
    static constexpr float DefaultZeroXpLevel = 0.05f;

    Text userId;
    int32_t level = 0;
    int32_t points = 0;
    /// The points at which the next level starts.
    int32_t nextTarget = 0;
    std::optional<int32_t> oldLevel, oldPoints;
    /// The points at which this level started.
    std::optional<int32_t> prevTarget;
    std::vector<LevelReward> levelRewardPopupDtos;
    UserXPUpdateReason trigger{};

    bool IsLevelIncremented() const { return level > oldLevel.value_or(0); }
    float CurrentLevelProgress() const { return ProgressAt(points); }
    float CurrentLevelProgressDisplay() const { return std::max(CurrentLevelProgress(), DefaultZeroXpLevel); }
    float PreviousLevelProgress() const { return IsLevelIncremented() ? 0.5f : ProgressAt(oldPoints.value_or(0)); }

private:
    float ProgressAt(int64_t at) const {
        int64_t start = prevTarget.value_or(0);
        return nextTarget == start ? 0 : float(at - start) / float(nextTarget - start);
    }
};
RECORD(UserXPResponse, userId, level, points, nextTarget, oldLevel, oldPoints, prevTarget, levelRewardPopupDtos,
       trigger)

}

#pragma once

#include "game/gameContent/data/ChallengeList.h"

namespace challenges {

/// The player's progress in one quest.
struct UserChallengeDetailsDto {
    bool challengeComplete = false;
    /// Joins it to the season's quest of that name.
    Text eventName;
    /// Towards the target of the current level.
    float parameterProgressValue = 0;
    /// A level can be claimed while the second is below the first.
    int32_t lastCompletedLevel = 0, lastRedeemedLevel = 0;
    Text Title;
    bool IsDailyChallenge = false;

    // Filled on this device from the season's quest, for the level after the last claimed one.

    Text challengeName;
    int32_t parameter = 0;
    float progressed = 0;
    gameContent::GiftBoxType GiftBox{};
    std::vector<gameContent::RewardsList> RewardsList;

    float NormalizedProgress() const { return (parameterProgressValue - progressed) / float(parameter); }
    bool operator==(const UserChallengeDetailsDto& other) const {
        return parameterProgressValue == other.parameterProgressValue &&
               lastCompletedLevel == other.lastCompletedLevel && lastRedeemedLevel == other.lastRedeemedLevel &&
               parameter == other.parameter && eventName == other.eventName;
    }
};
RECORD(UserChallengeDetailsDto, challengeComplete, eventName, parameterProgressValue, lastCompletedLevel,
       lastRedeemedLevel, Title, IsDailyChallenge)

/// The numbers of the milestones that have been claimed.
struct ClaimedMilestoneData {
    std::vector<int32_t> RegularMilestoneData, PremiumMilestoneData;
};
RECORD(ClaimedMilestoneData, (RegularMilestoneData, "claimedRegularMilestones"),
       (PremiumMilestoneData, "claimedPremiumMilestones"))

/// The player's progress in one season.
struct UserChallengesResponseData {
    Text appId, currency;
    int32_t lastCompletedMilestone = 0, lastRedeemedMilestone = 0;
    /// One list for each day.
    std::vector<std::vector<UserChallengeDetailsDto>> dailyChallengeList;
    std::vector<UserChallengeDetailsDto> seasonChallengeList, kickOffQuestsList;
    Text seasonChallengeName, seasonId;
    /// His challenge points.
    int32_t totalCp = 0;
    Text userId;
    /// 1 when he owns the premium pass.
    int32_t BattlePassStatus = 0;
    std::optional<challenges::ClaimedMilestoneData> ClaimedMilestoneData;
    bool kickOffCompleted = false, dailyQuestsUnlocked = false, seasonUnlocked = false;
    /// The player's level from which they are open.
    int32_t seasonQuestUnlockLevel = 0, dailyQuestUnlockLevel = 0;

    /// Null when it isn't listed.
    UserChallengeDetailsDto* FindSeasonChallenge(const Text& eventName) {
        auto found = std::ranges::find(seasonChallengeList, eventName, &UserChallengeDetailsDto::eventName);
        return found == seasonChallengeList.end() ? nullptr : &*found;
    }
    bool operator==(const UserChallengesResponseData& other) const {
        return dailyChallengeList == other.dailyChallengeList && seasonChallengeList == other.seasonChallengeList;
    }
};
RECORD(UserChallengesResponseData, appId, currency, lastCompletedMilestone, lastRedeemedMilestone, dailyChallengeList,
       seasonChallengeList, kickOffQuestsList, seasonChallengeName, seasonId, totalCp, userId,
       (BattlePassStatus, "battlePassStatus"), (ClaimedMilestoneData, "claimedMilestonesData"), kickOffCompleted,
       dailyQuestsUnlocked, seasonUnlocked, seasonQuestUnlockLevel, dailyQuestUnlockLevel)

}

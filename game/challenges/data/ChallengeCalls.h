#pragma once
// The bodies and answers of the calls about challenges.

#include "game/challenges/data/UserChallengesResponseData.h"
#include "game/core/device/DeviceUtils.h"

namespace challenges {

ENUM(PrimaryEventType, gameLoad)

/// Tells the server that the game has been opened.
struct ChallengeEventDto {
    std::string platform = DeviceUtils::GetPlatformCode();
    std::string primaryEvent{EnumName(PrimaryEventType::gameLoad)};
};
RECORD(ChallengeEventDto, platform, primaryEvent)

/// Claims one level of a quest, or one milestone.
struct RewardRedeemDto {
    /// The quest's event name.
    std::string challengeEvent;
    int32_t challengeLevelId = 0;
    /// 1 for a milestone.
    int32_t milestoneRedeem = 0;
    int32_t milestoneId = 0;
    bool dailyChallenge = false;
    std::string platform;
    /// A quest of the arena's season.
    bool arenaChallenge = false;
    std::string seasonChallengeName;
    /// The milestone's.
    std::string rewardsTier;
    /// Of this device only: the phone claims it by itself, so a refusal is told to nobody.
    bool isUnasked = false;
};
RECORD(RewardRedeemDto, challengeEvent, challengeLevelId, milestoneRedeem, milestoneId, dailyChallenge, platform,
       arenaChallenge, seasonChallengeName, rewardsTier)

/// The error codes of a claim that is refused.
struct RedeemError {
    static constexpr const char* AlreadyRedeemed = "reward_already_redeemed";
    static constexpr const char* IncorrectOrder = "incorrect_redeem_order";
    static constexpr const char* LevelNotComplete = "level_not_complete";
    static constexpr const char* NotEnoughPoints = "not_enough_challenge_points";
};

struct RewardsResultDto {
    int32_t currentChallengePoints = 0;
    Text redeemedChallengeEvent;
    int32_t redeemedChallengeLevel = 0, redeemedMilestone = 0;
    std::vector<gameContent::RewardsList> rewardDtoList;
    Text seasonChallengeName;
    std::optional<challenges::ClaimedMilestoneData> ClaimedMilestoneData;
};
RECORD(RewardsResultDto, currentChallengePoints, redeemedChallengeEvent, redeemedChallengeLevel, redeemedMilestone,
       rewardDtoList, seasonChallengeName, (ClaimedMilestoneData, "claimedMilestonesData"))

struct SkipMilestoneRequest {
    Text SeasonChallengeName;
    int32_t TargetMilestoneId = 0;
    Text Platform;
};
RECORD(SkipMilestoneRequest, SeasonChallengeName, TargetMilestoneId, Platform)

struct SkipMilestoneResponse {
    Text UserId, AppId;
    int32_t LastCompletedMilestone = 0, LastRedeemedMilestone = 0;
    std::vector<int32_t> UnclaimedMilestones;
    std::optional<challenges::ClaimedMilestoneData> ClaimedMilestoneData;
    int32_t CpPoints = 0;
};
RECORD(SkipMilestoneResponse, UserId, AppId, LastCompletedMilestone, LastRedeemedMilestone, UnclaimedMilestones,
       (ClaimedMilestoneData, "claimedMilestonesDataDto"), CpPoints)

}

#pragma once
// What the server tells about the wheel. Times are Unix milliseconds.

#include <optional>
#include <vector>

#include "game/core/data/RewardsList.h"

namespace spinner {

struct DailyRewardList {
    /// The name of a `RewardType`.
    Text dailyRewardType;
    double amount = 0;
    Text currencyCode, currencyType;
    /// Seconds of a booster.
    int32_t duration = 0;
    std::optional<gameContent::Reward> reward;
};
RECORD(DailyRewardList, dailyRewardType, amount, currencyCode, currencyType, duration, reward)

using FinalRewardServerModel = DailyRewardList;

struct ServerSlot {
    /// The first one is the slot's reward.
    std::vector<DailyRewardList> dailyRewardList;
    float probability = 0;
    bool jackpot = false;
};
RECORD(ServerSlot, dailyRewardList, probability, jackpot)

struct VirtualCurrencyFee {
    int32_t amount = 0;
    Text currencyType;
};
RECORD(VirtualCurrencyFee, amount, currencyType)

struct RealCurrencyFee {
    float amount = 0;
    Text currency;
};
RECORD(RealCurrencyFee, amount, currency)

/// The real fee if there is one, else the first virtual one.
struct PaidSpin {
    std::vector<VirtualCurrencyFee> virtualCurrencyFee;
    std::optional<RealCurrencyFee> realCurrencyFee;
};
RECORD(PaidSpin, virtualCurrencyFee, realCurrencyFee)

struct SpinnerRewardDto {
    Text placementName, displayName;
    int32_t freeSpinPerDay = 0;
    /// The spins that bring the final reward.
    int32_t totalProgression = 0;
    int32_t freeSpinResetTime = 0;
    /// The first one counts.
    std::vector<FinalRewardServerModel> finalReward;
    std::vector<ServerSlot> slots;
    PaidSpin paidSpin;
    /// Days.
    int32_t duration = 0;
    /// The remaining days are shown.
    bool uiFlag = false;

    /// It has a wheel's three slots, a reward in each, a final reward and a fee.
    bool IsComplete() const;
};
RECORD(SpinnerRewardDto, placementName, displayName, freeSpinPerDay, totalProgression, freeSpinResetTime, finalReward,
       slots, paidSpin, duration, uiFlag)

struct WheelConfigServerModel {
    SpinnerRewardDto spinnerRewardDto;
    Text placement;
    int32_t slotProgression = 0, todayFreeSpinConsumed = 0;
    int64_t rewardStartDate = 0, lastFreeRewardCollectionDate = 0, nextFreeRewardCollectionDate = 0;
};
RECORD(WheelConfigServerModel, spinnerRewardDto, placement, slotProgression, todayFreeSpinConsumed, rewardStartDate,
       lastFreeRewardCollectionDate, nextFreeRewardCollectionDate)

struct SpinResultServerModel {
    Text placement;
    int32_t slotNumber = 0;
};
RECORD(SpinResultServerModel, placement, slotNumber)

/// The answer to a credit.
struct SpinRewardModel {
    int64_t nextFreeRewardCollectionDate = 0;
};
RECORD(SpinRewardModel, nextFreeRewardCollectionDate)

}

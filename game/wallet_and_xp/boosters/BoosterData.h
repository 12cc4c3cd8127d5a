#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

struct BoosterPrice {
    Text currencyType;
    int32_t amount = 0;
};
RECORD(BoosterPrice, currencyType, amount)

/// When everybody has the boost for free; in seconds of the server's clock.
struct DailyBoosterReward {
    int64_t startTime = 0;
    int32_t duration = 0;
};
RECORD(DailyBoosterReward, startTime, duration)

struct RewardToPurchase {
    /// "XPMultiplier" or "VirtualCurrencyMultiplier".
    Text dailyRewardType;
    /// The multiplier.
    int32_t amount = 0;
    Text currencyCode, currencyType;
    int64_t duration = 0;
};
RECORD(RewardToPurchase, dailyRewardType, amount, currencyCode, currencyType, duration)

struct RewardToSpend {
    Text dailyRewardType;
    int32_t amount = 0;
    Text currencyType;
    int32_t duration = 0;
};
RECORD(RewardToSpend, dailyRewardType, amount, currencyType, duration)

/// The request that buys a boost.
struct BoosterData {
    RewardToPurchase rewardToPurchase;
    RewardToSpend rewardToSpend;
    Text virtualCurrencyPlatform, deviceId;
};
RECORD(BoosterData, rewardToPurchase, rewardToSpend, virtualCurrencyPlatform, deviceId)

}

#pragma once

#include <cstdint>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace ads {

/// The free claim that comes back every few hours. Times are those of the server.
struct EarnedMoreReward {
    struct Reward {
        Text rewardType, currencyType;
        int32_t amount = 0;
    };

    std::vector<Reward> rewards;
    /// From then on it can be claimed again.
    int64_t nextTimer = 0;
    /// From then on the server offers something else.
    int64_t nextResetTimer = 0;
};
RECORD(EarnedMoreReward::Reward, rewardType, currencyType, amount)
RECORD(EarnedMoreReward, rewards, nextTimer, nextResetTimer)

}

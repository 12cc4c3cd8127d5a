#pragma once

#include "game/core/data/RewardsList.h"

namespace shop {

/// What a chest may hold, and its chance in percent.
struct LootBoxDropsInfo {
    gameContent::Reward Reward;
    float Probability = 0;
};
RECORD(LootBoxDropsInfo, (Reward, "reward"), (Probability, "probability"))

}

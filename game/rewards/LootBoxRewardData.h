#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/data/RewardsList.h"
#include "game/gameContent/data/LootBoxType.h"

namespace rewards {

using Rewards = std::vector<gameContent::RewardsList>;

/// Which box the server has rolled.
struct LootBoxData {
    gameContent::RewardType RewardType{};
    float Amount = 0;
    /// By which an entry of a reward list finds its contents.
    std::string Name;
    LootBoxType lootBoxType{};
    int Rolls = 0;
};
RECORD(LootBoxData, RewardType, Amount, Name, lootBoxType, Rolls)

/// What one loot box gave.
struct LootBoxRewardData {
    rewards::LootBoxData LootBoxData;
    rewards::Rewards Rewards;
    std::string LsMessageId;
    /// Filled on arrival: the box's name and the message's id.
    std::string LootBoxRewardId;
};
RECORD(LootBoxRewardData, LootBoxData, Rewards, LsMessageId, LootBoxRewardId)

/// The push that tells what loot boxes gave.
struct LootboxRewardLSResponseV2 {
    std::vector<LootBoxRewardData> LootboxRewardResponses;
};
RECORD(LootboxRewardLSResponseV2, LootboxRewardResponses)

}

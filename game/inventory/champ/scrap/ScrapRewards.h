#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/core/data/RewardsList.h"

namespace character {

/// A remote setting: from which whole percentages, the last one excluded, one is drawn.
struct PreScrapRewardPercentageData {
    int minPercentage = 0, maxPercentage = 0;
};
RECORD(PreScrapRewardPercentageData, minPercentage, maxPercentage)

/// By how much the rewards that a player is promised may lie below and above the real ones.
struct ScrapRange {
    PreScrapRewardPercentageData min, max;

    /// Without the settings both ends are the amount.
    static ScrapRange FromSettings();
    /// "85-114", drawn anew each time.
    std::string TextOf(float amount, bool fromZero) const;
};

/// One card of the promised rewards.
struct ScrapReward {
    /// In the list of rewards. Those that stand for "any shard" come after its end.
    size_t place = 0;
    gameContent::RewardType type{};
    Text currencyType;
    std::string amount;
    bool isAnyShard = false;
};
/// A reward of any shard may become each play style's that isn't promised already.
std::vector<ScrapReward> PromisedRewards(const gameContent::Costs& rewards, const ScrapRange& range);

}

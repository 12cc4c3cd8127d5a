#pragma once

#include "game/rewards/LootBoxRewardData.h"

namespace rewards {

/// Tells the kinds of rewards apart. Lists keep their order.
class RewardHelper {
public:
    using Entry = gameContent::RewardsList;

    /// For showing; all that both kinds of record have.
    static Entry ToEntry(const gameContent::Reward& reward);
    static Rewards ToRewardsList(const std::vector<gameContent::Reward>& rewards);

    static Rewards GetNonLootBoxRewards(Rewards rewards);
    static Rewards GetLootBoxRewards(Rewards rewards);
    static Rewards GetShardsRewards(Rewards rewards);

    /// By either of its two types.
    static bool Is(const Entry& entry, gameContent::RewardType type);
    static bool IsLootBox(const Entry& entry) { return Is(entry, gameContent::RewardType::LootBox); }
    static bool IsShard(const Entry& entry);
    static bool IsPass(const Entry& entry);
    /// Coins, tickets or the season's currency.
    static bool IsAppCurrency(const Text& currencyType);

    /// Without its fraction, and abbreviated from 1000 on.
    static std::string AmountText(float amount);
    /// Without its fraction. More than anybody could tap through counts as `MostCopies`.
    static int WholeCount(double amount);
    /// How often it is shown: its amount, or that of the reward within it, and at least once.
    static int Copies(const Entry& entry);
    static constexpr int MostCopies = 1000;
};

}

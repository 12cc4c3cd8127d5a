/*
 * Sorts rewards into kinds and turns their amounts into texts and counts. The list filters take
 * their argument by value, erase what doesn't belong and return the rest, so the caller's list
 * stays as it was. The checks for a kind build on Is, which accepts a match in either type field
 * of an entry.
 */
#include "game/rewards/RewardHelper.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/text/IntExtensions.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace rewards {

using gameContent::RewardCharacterType;
using gameContent::RewardType;

RewardHelper::Entry RewardHelper::ToEntry(const gameContent::Reward& reward) {
    // Both type fields get the same value, and the inner Reward stays empty, so Copies counts by
    // the amount set here.
    return {.Name = reward.Name,
            .DisplayName = reward.DisplayName,
            .dailyRewardType = reward.RewardType,
            .rewardType = reward.RewardType,
            .amount = static_cast<float>(reward.Amount),
            .currencyCode = reward.CurrencyCode,
            .currencyType = reward.CurrencyType,
            .CharacterType = reward.CharacterType,
            .TemplateName = reward.TemplateName,
            .Grade = reward.Grade};
}

Rewards RewardHelper::ToRewardsList(const std::vector<gameContent::Reward>& rewards) {
    Rewards entries;
    std::ranges::transform(rewards, std::back_inserter(entries), ToEntry);
    return entries;
}

Rewards RewardHelper::GetNonLootBoxRewards(Rewards rewards) {
    std::erase_if(rewards, IsLootBox);
    return rewards;
}

Rewards RewardHelper::GetLootBoxRewards(Rewards rewards) {
    std::erase_if(rewards, std::not_fn(IsLootBox));
    return rewards;
}

Rewards RewardHelper::GetShardsRewards(Rewards rewards) {
    std::erase_if(rewards, std::not_fn(IsShard));
    return rewards;
}

bool RewardHelper::Is(const Entry& entry, RewardType type) {
    return entry.rewardType == type || entry.dailyRewardType == type;
}

bool RewardHelper::IsShard(const Entry& entry) {
    return Is(entry, RewardType::VirtualCurrency) && IsEnumName<wallet_and_xp::ShardType>(entry.currencyType);
}

bool RewardHelper::IsPass(const Entry& entry) {
    constexpr auto Pass = RewardCharacterType::MINT_PASS;
    // A pass is known by its own type, as an NFT with the pass character, or by the reward within
    // it, whatever the entry's own type is.
    return Is(entry, RewardType::MintPass) || (Is(entry, RewardType::NFT) && entry.CharacterType == Pass) ||
           (entry.Reward && entry.Reward->CharacterType == Pass);
}

bool RewardHelper::IsAppCurrency(const Text& currencyType) {
    const GameConfigManager& config = **GameConfigManager::Instance;
    return currencyType == config.GetTicketCurrency() || currencyType == config.GetVirtualCurrency() ||
           currencyType == config.GetSeasonalCurrencyKey();
}

std::string RewardHelper::AmountText(float amount) {
    // A float beyond the range of int64_t must not be cast to it; this limit lies below its end at
    // about 9.2e18.
    constexpr float Largest = 1e18f;
    return IntExtensions::FormatUsingAbbrevation(static_cast<int64_t>(std::clamp(amount, -Largest, Largest)), 1000);
}

int RewardHelper::WholeCount(double amount) {
    // 0.5 and negative amounts give 0, 2.9 gives 2 and 5000 gives 1000. The limit applies before
    // the cast, so a huge amount can't overflow the int.
    return amount >= 1 ? static_cast<int>(std::min<double>(amount, MostCopies)) : 0;
}

int RewardHelper::Copies(const Entry& entry) {
    return std::max(WholeCount(entry.Reward ? entry.Reward->Amount : entry.amount), 1);
}

}

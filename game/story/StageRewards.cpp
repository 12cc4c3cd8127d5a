/*
 * Translates a stage's configured rewards into the two shapes that the end of a match uses. Both
 * methods only read the stage and don't ask whether it was won or paid, so the caller must settle
 * that first.
 */
#include "game/story/StageRewards.h"

namespace story {

using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

RewardsList EntryOf(const Reward& reward, RewardType type) {
    return {.Name = reward.Name,
            .DisplayName = reward.DisplayName,
            .rewardType = type,
            .amount = static_cast<float>(reward.Amount),
            .currencyType = reward.CurrencyType};
}

}

rewards::Rewards StageRewards::ToCollect(const Stage& stage) {
    rewards::Rewards entries;
    if (stage.FindReward(&Reward::IsGear)) {
        const Reward& item = *stage.FindReward(&Reward::IsNft);
        RewardsList& entry = entries.emplace_back(EntryOf(item, RewardType::NFT));
        entry.TemplateName = item.TemplateName;
        // A character type that can't be parsed falls back to GEAR, so the entry still has one.
        entry.CharacterType =
            ParseEnum<RewardCharacterType>(item.CharacterType.Str()).value_or(RewardCharacterType::GEAR);
    }
    if (const Reward* lootBox = stage.FindReward(&Reward::IsLootBox))
        entries.push_back(EntryOf(*lootBox, RewardType::LootBox));
    return entries;
}

void StageRewards::AddCurrencies(const Stage& stage, battle::UserPvpSessionSummary& summary) {
    // Entries are appended and not summed: two coin rewards give two of them.
    for (const Reward& reward : stage.Rewards)
        if (reward.IsVirtualCurrency()) summary.VirtualRewards.push_back({Decimal(reward.Amount), reward.CurrencyType});
    // RealReward holds a single value, so one deposit reward is taken; without any it stays
    // untouched.
    if (const Reward* money = stage.FindReward(&Reward::IsDepositCurrency))
        summary.RealReward = gameContent::EntryFee{.Amount = Decimal(money->Amount), .Currency = money->CurrencyType};
}

}

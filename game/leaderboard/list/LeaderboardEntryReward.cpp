/*
 * Turns the reward tiers that contain a rank into text, for the row's own cell and, if there is
 * one, for the claim area of the popup. Several prizes are sorted into three slots, counted by
 * their tags and joined into a line; a single one goes straight into its label. Both paths begin
 * with Open, which picks the visible object and the button's caption. SetNoReward overrides the
 * result of the single path, so it must be called after it.
 */
#include "game/leaderboard/list/LeaderboardEntryReward.h"

#include "game/leaderboard/list/LastRoundReward.h"
#include "game/ui/OptionalParts.h"

namespace leaderboard {

namespace {

TaggedPrize RealPrizeOf(const RewardTier& tier, InlineTextSpriteData& sprites) {
    return {sprites.GetFormat(CurrencyType::RealCurrency), tier.RealReward->WinningAmount.AmountAmount};
}

}

void LeaderboardEntryReward::Open(bool several, const char* claimText) {
    // Exactly one of the two objects is on afterwards; DeactivateAllRewards is the way to have
    // neither.
    multipleRewards->SetActive(several);
    SetVisible(singleReward, !several);
    if (lastRoundReward) lastRoundReward->SetClaimButtonText(claimText);
}

void LeaderboardEntryReward::SetChallengeEndRewards(const LeaderboardItem& leaderboardItem,
                                                    const ChallengeLeaderBoardEventDto& rewardData) {
    Open(true, CLAIM_REWARDS);
    rewardList.clear();
    std::array<TaggedPrize, 3> slots;
    for (const RewardTier& tier : rewardData.RewardList) {
        if (!tier.Contains(leaderboardItem.rank)) continue;
        FillSlots(slots, tier);
        // A tier has at most one real prize, so without virtual ones there is nothing to join.
        if (tier.VirtualRewards.empty()) continue;
        // The count comes from the tags, not the amounts: a slot that was never filled has an
        // empty tag and isn't counted. Real money plus one virtual prize gives 2, and the third
        // slot reads "0", which JoinPrizes then drops.
        for (const TaggedPrize& slot : slots) AddToRewardList(slot.tag);
        std::string first = slots[0].ToString(true), second = slots[1].ToString(false),
                    third = slots[2].ToString(false);
        int count = static_cast<int>(rewardList.size());
        SetRewardValues(first, second, third, count);
        if (lastRoundReward) lastRoundReward->CheckRewardCount(first, second, third, count);
    }
}

// Of two virtual prizes the first is taken for coins and the second for tickets, whatever they say.
void LeaderboardEntryReward::FillSlots(std::array<TaggedPrize, 3>& slots, const RewardTier& tier) {
    const auto& virtuals = tier.VirtualRewards;
    auto fillFrom = [&](size_t slot) {
        if (!virtuals.empty()) slots[slot] = {spriteData.GetFormat(CurrencyType::VirtualCurrency), virtuals[0].Amount};
        if (virtuals.size() > 1)
            slots[slot + 1] = {spriteData.GetFormat(CurrencyType::TicketCurrency), virtuals[1].Amount};
    };
    // Without real money the virtual prizes move up to slots 0 and 1. With it they start at slot
    // 1, so slot + 1 is at most 2 and stays inside the array.
    if (!tier.RealReward) return fillFrom(0);
    slots[0] = RealPrizeOf(tier, spriteData);
    // A lone virtual prize is tagged by its own currency, while a pair is told apart by position.
    if (virtuals.size() == 1) slots[1] = Tagged(virtuals[0], spriteData);
    if (virtuals.size() == 2) fillFrom(1);
}

void LeaderboardEntryReward::SetRewardValues(const std::string& realReward, const std::string& virtualCurrReward,
                                             const std::string& virtualTktReward, int noOfRewards) {
    // When the texts don't fit the count, the label keeps its old text.
    if (auto line = JoinPrizes({realReward, virtualCurrReward, virtualTktReward}, noOfRewards, separatorColor))
        rewards->text = *line;
}

void LeaderboardEntryReward::SetSingleReward(const LeaderboardItem& leaderboardItem,
                                             const ChallengeLeaderBoardEventDto& rewardData) {
    Open(false, CLAIM_REWARDS);
    // The text is built twice because each label has its own sprite data for the currency
    // pictures.
    singleReward->text = SetLastRoundRewards(leaderboardItem, rewardData, singleRewardSpriteData);
    if (lastRoundReward)
        lastRoundReward->SetRewardPanel(SetLastRoundRewards(leaderboardItem, rewardData, lastRoundSpriteData));
}

std::string LeaderboardEntryReward::SetLastRoundRewards(const LeaderboardItem& leaderboardItem,
                                                        const ChallengeLeaderBoardEventDto& rewardData,
                                                        InlineTextSpriteData& spriteData) {
    std::string text;
    for (const RewardTier& tier : rewardData.RewardList) {
        // Each match overwrites the one before, so the last tier that contains the rank decides.
        // With no match the text stays empty, and SetRewardPanel ignores it.
        if (!tier.Contains(leaderboardItem.rank)) continue;
        if (tier.RealReward) text = RealPrizeOf(tier, spriteData).ToString(true);
        if (!tier.VirtualRewards.empty()) text = Tagged(tier.VirtualRewards[0], spriteData).ToString(false);
    }
    return text;
}

void LeaderboardEntryReward::SetNoReward() {
    Open(false, NO_REWARDS);
    singleReward->text = HYPHEN;
    if (lastRoundReward) lastRoundReward->NoRewards();
}

void LeaderboardEntryReward::AddToRewardList(const std::string& reward) {
    if (!reward.empty()) rewardList.push_back(reward);
}

void LeaderboardEntryReward::DeactivateAllRewards() {
    multipleRewards->SetActive(false);
    SetVisible(singleReward, false);
}

}

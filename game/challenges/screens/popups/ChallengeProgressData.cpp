/*
 * Adds up the rewards of a whole season by kind, each with what it can pay and what the player has
 * claimed. OfSeason walks the daily lists day by day, then the season quests, then the milestones,
 * and feeds them into the same totals through the two Count functions. A kind gets its entry when
 * it first turns up.
 */
#include "game/challenges/screens/popups/ChallengeProgressData.h"

#include "game/challenges/data/UserChallengesResponseData.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/ChallengeDataEvent.h"

namespace challenges {

using namespace gameContent;

namespace {

using Totals = std::vector<ChallengeProgressData>;

// Folds reward types that are shown as one: percent XP and multipliers become boosters, and
// virtual currency splits into tickets and coins by its currency.
RewardType KindOf(const RewardsList& reward) {
    RewardType type = reward.dailyRewardType;
    if (type == RewardType::PercentXP || IsMultiplier(type)) return RewardType::Boosters;
    if (type != RewardType::VirtualCurrency) return type;
    return reward.currencyType == GameConfigManager::Instance->GetTicketCurrency() ? RewardType::Ticket
                                                                                   : RewardType::Coin;
}

void Count(Totals& totals, const std::vector<RewardsList>& rewards, bool isCollected) {
    for (const RewardsList& reward : rewards) {
        RewardType kind = KindOf(reward);
        if (kind == RewardType::NoReward) continue;
        auto total = std::ranges::find(totals, kind, &ChallengeProgressData::rewardType);
        // Inserting at the end keeps the order of first appearance. The returned iterator must
        // replace the old one, since the vector may have moved.
        if (total == totals.end()) total = totals.insert(total, {.rewardType = kind});
        // Boosters are counted by the piece, 1 for each reward whatever its amount.
        bool isBooster = kind == RewardType::Boosters;
        total->maxValue += isBooster ? 1 : reward.Reward ? static_cast<float>(reward.Reward->Amount) : reward.amount;
        if (isCollected) total->currentValue += isBooster ? 1 : reward.amount;
    }
}

/// Quests and records belong together by their places.
void Count(Totals& totals, const std::vector<ChallengeList>& quests, std::span<const UserChallengeDetailsDto> records) {
    for (size_t i = 0; i < quests.size(); ++i) {
        // A quest beyond the end of the records counts as unclaimed. With 2 claimed of three
        // levels, levels 0 and 1 are collected and level 2 is not.
        int claimed = i < records.size() ? records[i].lastRedeemedLevel : 0;
        for (int level = 0; const ChallengeLevelsList& each : quests[i].challengeLevelsList)
            Count(totals, each.rewardsList, level++ < claimed);
    }
}

}

Totals ChallengeProgressData::OfSeason(const ChallengeDataEvent& season, const UserChallengesResponseData& progress) {
    Totals totals;
    // The daily lists repeat until the season ends.
    const auto& lists = season.dailyChallengeList;
    // Three lists in a season of seven days are counted as 0, 1, 2, 0, 1, 2, 0. A season shorter
    // than its lists still counts each list once. Without lists the loop doesn't run, so the
    // modulo below never divides by zero.
    int64_t days =
        lists.empty() ? 0 : std::max<int64_t>(std::ssize(lists), season.duration / TimeUtility::DayInSeconds);
    for (int64_t day = 0; day < days; ++day) {
        std::span<const UserChallengeDetailsDto> records;
        // Days that the player has no records for keep an empty span, so their rewards add to the
        // maximum only.
        if (day < std::ssize(progress.dailyChallengeList)) records = progress.dailyChallengeList[day];
        Count(totals, lists[day % lists.size()], records);
    }
    Count(totals, season.seasonChallengeList, progress.seasonChallengeList);
    auto claimed = progress.ClaimedMilestoneData.value_or(ClaimedMilestoneData());
    for (const MilestoneData& entry : season.rewardsDashboard) {
        // Regular and premium claims are kept apart, so the same milestone can be claimed in one
        // and open in the other.
        const auto& ofTier = entry.IsPremium() ? claimed.PremiumMilestoneData : claimed.RegularMilestoneData;
        Count(totals, entry.rewardsList, std::ranges::count(ofTier, entry.milestone) > 0);
    }
    return totals;
}

}

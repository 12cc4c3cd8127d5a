#include "game/challenges/screens/popups/ChallengeProgressData.h"

#include "game/challenges/data/UserChallengesResponseData.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/data/ChallengeDataEvent.h"

namespace challenges {

using namespace gameContent;

namespace {

using Totals = std::vector<ChallengeProgressData>;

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
        if (total == totals.end()) total = totals.insert(total, {.rewardType = kind});
        bool isBooster = kind == RewardType::Boosters;
        total->maxValue += isBooster ? 1 : reward.Reward ? static_cast<float>(reward.Reward->Amount) : reward.amount;
        if (isCollected) total->currentValue += isBooster ? 1 : reward.amount;
    }
}

/// Quests and records belong together by their places.
void Count(Totals& totals, const std::vector<ChallengeList>& quests, std::span<const UserChallengeDetailsDto> records) {
    for (size_t i = 0; i < quests.size(); ++i) {
        int claimed = i < records.size() ? records[i].lastRedeemedLevel : 0;
        for (int level = 0; const ChallengeLevelsList& each : quests[i].challengeLevelsList)
            Count(totals, each.rewardsList, level++ < claimed);
    }
}

}

Totals ChallengeProgressData::OfSeason(const ChallengeDataEvent& season, const UserChallengesResponseData& progress) {
    Totals totals;
    for (size_t day = 0; day < season.dailyChallengeList.size(); ++day) {
        std::span<const UserChallengeDetailsDto> records;
        if (day < progress.dailyChallengeList.size()) records = progress.dailyChallengeList[day];
        Count(totals, season.dailyChallengeList[day], records);
    }
    Count(totals, season.seasonChallengeList, progress.seasonChallengeList);
    for (int place = 0; const MilestoneData& milestone : season.rewardsDashboard)
        Count(totals, milestone.rewardsList, place++ < progress.lastRedeemedMilestone);
    return totals;
}

}

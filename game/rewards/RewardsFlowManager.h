#pragma once

#include <functional>
#include <string>

#include "game/rewards/LootBoxRewardData.h"

namespace rewards {

/// Shows the player what he was given, one list after the other: of each the loot boxes, then currencies, shards, gear
/// and recruit passes. Other kinds aren't shown, and nothing is credited here.
///
///     RewardsFlowManager::CollectRewards(quest.rewards, WhileAlive(this, &QuestView::Refresh), "QUEST\nREWARD");
class RewardsFlowManager {
public:
    using OnLootboxTap = std::function<void(LootBoxType)>;

    /// The callback comes exactly once, whatever is missing or late; for an empty list inside the call.
    static void CollectRewards(const Rewards& rewardsList, std::function<void()> onCompleteCallback,
                               std::string popupTitle = "", OnLootboxTap onLootboxTap = nullptr);
    /// The caller's own entries without a `rewardType` take their `dailyRewardType`.
    static void CollectRewards(Rewards& rewardsList, std::function<void()> onCompleteCallback,
                               std::string popupTitle = "", OnLootboxTap onLootboxTap = nullptr);
    /// From the first list until the last one's callback has run.
    static bool IsRewardCollectionInProgress();

    /// Keeps the contents until a chest of their name is opened.
    static void OnLootBoxLSMessageReceived(const LootboxRewardLSResponseV2& lootBoxLsData);
};

}

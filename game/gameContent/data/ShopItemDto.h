#pragma once

#include <optional>
#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/gameContent/data/LootBoxType.h"
#include "game/gameContent/data/Placements.h"
#include "game/gameContent/data/UIMetaData.h"
#include "game/wallet_and_xp/data/CurrencyBalanceData.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace gameContent {

ENUM(ShopItemCardType, None, Small, Large, SmallGear, Placement)
ENUM(ShopItemBundleSize, None, Small, Medium, Large)

/// When and how often an item can be bought. Times are seconds of the server's clock.
struct PurchaseConstraints {
    static constexpr int32_t UNLIMITED_PURCHASE_LIMIT = -1;

    /// For each player and occurrence.
    int32_t UserPurchaseLimit = 0;
    /// Of live offers only.
    int32_t ActualUserPurchaseLimit = 0;
    int32_t GlobalPurchaseLimit = 0;
    int64_t StartDate = 0, EndDate = 0;
    /// Empty for one occurrence from start to end.
    Text CronString;
    /// Of each occurrence.
    int64_t Duration = 0;
};
RECORD(PurchaseConstraints, (UserPurchaseLimit, "userPurchaseLimit"), (GlobalPurchaseLimit, "globalPurchaseLimit"),
       (StartDate, "startDate"), (EndDate, "endDate"), (CronString, "cronStr"), (Duration, "duration"))

/// The purchases of one item in one occurrence.
struct ShopItemPurchaseMetadata {
    int32_t OccurrenceId = 0;
    int32_t PurchaseCount = 0;
};
RECORD(ShopItemPurchaseMetadata, (OccurrenceId, "occurrenceId"), (PurchaseCount, "purchaseCount"))

/// Something that can be bought: an item of the shop, a live offer or the battle pass. One without constraints is never
/// on sale.
struct ShopItemDto {
    /// By item id, occurrence and live message; answered by the shop.
    static inline Global<Query<int, int32_t, int32_t, const Text&>> PurchaseCountOf;
    /// The app store's price of a product as text; none for one that it doesn't know.
    static inline Global<Query<Text, const std::string&>> StorePriceOf;
    /// The level at which the season's quests open; none without challenge data.
    static inline Global<Query<std::optional<int>>> SeasonQuestUnlockLevel;
    /// The season has ended, and its currency will soon be gone with it.
    static inline Global<Query<bool>> IsSeasonOver;

    /// 0 for live offers.
    int32_t Id = 0;
    /// Of the message that a live offer was made from.
    Text KinoaMessageId, KinoaUuId;
    Text Type;
    Text AppId;
    Text GroupId;
    Text storeId;
    Text ProductType;
    Text Description;
    std::vector<Reward> RewardsList;
    std::vector<std::vector<Reward>> CostDataList;
    Text JsonLogicFilters;
    gameContent::PurchaseConstraints PurchaseConstraints;
    std::vector<UIMetaData> UiMetaDataList;
    int32_t StockQuantity = 0;
    bool IsStockLow = false;
    /// The app store's price, for analytics.
    std::optional<wallet_and_xp::CurrencyBalanceData> InAppCostList;

    // Set by `ItemRewardType`.
    wallet_and_xp::ShardType ShardType{};
    rewards::LootBoxType LootBoxType{};
    int32_t BuyingQuantity = 0;

    // Set by the shop's screens.
    Text GearRarity, ItemLabel;
    /// The card counts down to the end date, also when the item repeats.
    bool ShouldUseFakeTimer = false;
    /// What `GetOccurenceId` found last.
    int32_t OccurrenceId = 0;

    // Only the first of each list counts. Null when there is none.
    const UIMetaData* UiMetaData() const { return UiMetaDataList.empty() ? nullptr : &UiMetaDataList.front(); }
    const std::vector<Reward>* CostList() const { return CostDataList.empty() ? nullptr : &CostDataList.front(); }

    bool IsIapItem() const;
    std::string StoreId() const;
    bool IsKinoaItem() const { return !KinoaUuId.IsNone() && !KinoaMessageId.IsNone(); }
    bool CurrentlyActive() const { return UiMetaData() && !UiMetaData()->ForceInvisible; }
    bool HasChampReward() const;
    bool HasGearReward() const;
    bool HasPassReward() const;
    bool HasBattlePassReward() const;
    bool HasCurrencyReward(const Text& currency) const;
    bool IsAdOffer() const;
    bool IsBattlePass() const;
    ShopItemCardType ItemCardType() const;
    ShopItemBundleSize ItemImageSize() const;
    /// By the first reward: a loot box, shards, coins, tickets, or `NoReward` for all others.
    RewardType ItemRewardType();
    /// Null while the static data has no section of that name.
    const ShopPlacementDto* PlacementDto();
    /// The player's level is high enough for the season's items.
    bool CanShowItem() const;

    /// From 0; -1 while it isn't on sale.
    int32_t GetOccurenceId();
    int64_t GetActiveOccurenceStartEpoch() const;
    bool HasLimitedPurchases() const;
    /// In the current occurrence.
    int GetPurchaseCount();
    /// How many are left.
    int GetPurchaseLimit() { return PurchaseConstraints.UserPurchaseLimit - GetPurchaseCount(); }
    bool PurchaseLimitReached() { return HasLimitedPurchases() && GetPurchaseLimit() < 1; }
    /// The app store's, else the first cost; none without both.
    Text GetIAPPrice() const;
    /// A new one each time.
    static std::string GetBuyRequestId();

private:
    /// -1 for a schedule that can't be read.
    template <class Question>
    auto AskSchedule(Question question) const -> decltype(question());

    RewardType rewardType_ = RewardType::NoReward;
    std::optional<ShopPlacementDto> placementDto_;
    mutable std::optional<bool> isIapItem_;
    mutable bool isScheduleBad_ = false;
};
RECORD(ShopItemDto, (Id, "id"), (Type, "type"), (AppId, "appId"), (GroupId, "groupId"), storeId,
       (ProductType, "productType"), (Description, "description"), (RewardsList, "rewardsList"),
       (CostDataList, "costList"), (JsonLogicFilters, "jsonLogicFilters"), (PurchaseConstraints, "purchaseConstraints"),
       (UiMetaDataList, "uiMetaData"), (StockQuantity, "stockQuantity"), (IsStockLow, "isStockLow"), InAppCostList)

}

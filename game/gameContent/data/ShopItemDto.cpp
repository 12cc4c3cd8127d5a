/*
 * Answers what an item is, how it is shown, what it costs and whether it can be bought now. Its
 * kind is read from its rewards, its first cost list and its first metadata, while purchase
 * counts, store prices and the season's state come through the static queries, with a fallback
 * when there is no answer. GetPurchaseCount needs the current occurrence and so asks
 * GetOccurenceId, which reads the schedule through AskSchedule. Some getters keep what they found
 * in the item, so later changes to its fields may not show.
 */
#include "game/gameContent/data/ShopItemDto.h"

#include "engine/date/Cron.h"
#include "game/bi/BiEventService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/CronStringParser.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/PlayerLevel.h"
#include "game/gameContent/StaticDataUseCase.h"

namespace gameContent {

namespace {

template <class T>
bool AnyHas(const std::vector<Reward>& list, T Reward::* field, T value) {
    return std::ranges::count(list, value, field) > 0;
}

}

bool ShopItemDto::IsIapItem() const {
    // Kept after the first call, so Type has to be filled in before that.
    if (!isIapItem_) isIapItem_ = ContainsIgnoreCase(Type, "APP_STORE");
    return *isIapItem_;
}

std::string ShopItemDto::StoreId() const { return ToLower(storeId); }

bool ShopItemDto::HasChampReward() const {
    return std::ranges::any_of(RewardsList, [](const Reward& reward) {
        // Gear and passes are told by their CharacterType, so an NFT counts here only without one.
        return reward.RewardType == RewardType::NFT && reward.CharacterType == RewardCharacterType::None;
    });
}
bool ShopItemDto::HasGearReward() const {
    return AnyHas(RewardsList, &Reward::CharacterType, RewardCharacterType::GEAR);
}
bool ShopItemDto::HasPassReward() const {
    return AnyHas(RewardsList, &Reward::CharacterType, RewardCharacterType::MINT_PASS);
}
bool ShopItemDto::HasBattlePassReward() const {
    return AnyHas(RewardsList, &Reward::RewardType, RewardType::BattlePass);
}
bool ShopItemDto::HasCurrencyReward(const Text& currency) const {
    return AnyHas(RewardsList, &Reward::CurrencyType, currency);
}
bool ShopItemDto::IsAdOffer() const {
    // Watching ads is a way of paying, so it is looked for among the costs and not the rewards.
    return CostList() && AnyHas(*CostList(), &Reward::RewardType, RewardType::WatchAds);
}
bool ShopItemDto::IsBattlePass() const {
    return UiMetaData() && EqualsIgnoreCase(UiMetaData()->ProductCategory, "BattlePass");
}

ShopItemCardType ShopItemDto::ItemCardType() const {
    if (!UiMetaData()) return ShopItemCardType::None;
    return ParseEnum<ShopItemCardType>(UiMetaData()->CardType, {.anyCase = true}).value_or(ShopItemCardType::None);
}

ShopItemBundleSize ShopItemDto::ItemImageSize() const {
    // A missing size means Small, but a text that names no known size means None.
    if (!UiMetaData() || UiMetaData()->BundleSize.IsEmpty()) return ShopItemBundleSize::Small;
    return ParseEnum<ShopItemBundleSize>(UiMetaData()->BundleSize, {.anyCase = true})
        .value_or(ShopItemBundleSize::None);
}

// Also fills BuyingQuantity, LootBoxType and ShardType, so call it before reading them. A found
// type is kept; NoReward is worked out anew on each call.
RewardType ShopItemDto::ItemRewardType() {
    if (rewardType_ != RewardType::NoReward || RewardsList.empty()) return rewardType_;
    const Reward& first = RewardsList.front();
    // Clamped first, because converting a double outside the range of int32_t is undefined.
    // 3000000000 becomes 2147483647, and 2.9 becomes 2.
    BuyingQuantity = static_cast<int32_t>(std::clamp<double>(first.Amount, INT32_MIN, INT32_MAX));
    if (first.RewardType == RewardType::LootBox) {
        LootBoxType = ParseEnum<rewards::LootBoxType>(first.DisplayName).value_or(rewards::LootBoxType::Gear_Gold);
        return rewardType_ = RewardType::LootBox;
    }
    if (first.RewardType != RewardType::VirtualCurrency) return rewardType_;
    // Shards are tried before coins and tickets, because any other non-empty CurrencyType ends up
    // as one of those two.
    for (const Text& name : {first.CurrencyCode, first.CurrencyType})
        if (auto shard = ParseEnum<wallet_and_xp::ShardType>(name)) {
            ShardType = *shard;
            return rewardType_ = RewardType::Shard;
        }
    if (first.CurrencyType.IsEmpty()) return rewardType_;
    bool isCoin = first.CurrencyType == GameConfigManager::Instance->GetVirtualCurrency();
    return rewardType_ = isCoin ? RewardType::Coin : RewardType::Ticket;
}

const ShopPlacementDto* ShopItemDto::PlacementDto() {
    const auto& sections = StaticDataUseCase::Instance()->ShopPlacementData;
    if (!placementDto_ && sections && UiMetaData()) {
        auto found = std::ranges::find(*sections, UiMetaData()->Placement, &ShopPlacementDto::Placement);
        // A copy, so the returned pointer doesn't depend on the static data's list. It lasts no
        // longer than the item.
        if (found != sections->end()) placementDto_ = *found;
    }
    return placementDto_ ? &*placementDto_ : nullptr;
}

bool ShopItemDto::CanShowItem() const {
    // An unanswered query and an answer without a level come to the same: nothing is required.
    std::optional<int> needed = (*SeasonQuestUnlockLevel)().value_or(std::nullopt);
    auto xp = PlayerLevel();
    // An unknown player level doesn't hide the item either.
    return !needed || !xp || *xp >= *needed;
}

// Runs a question about the schedule and turns a CronError into -1. The flag makes later questions
// return at once, so a bad schedule is logged once for this item and not parsed again.
template <class Question>
auto ShopItemDto::AskSchedule(Question question) const -> decltype(question()) {
    if (isScheduleBad_) return -1;
    try {
        return question();
    } catch (const CronError& error) {
        CustomLogger::Log("Shop", Fill("Item {0} is never on sale: {1}", Id, error.what()));
        isScheduleBad_ = true;
        return -1;
    }
}

int32_t ShopItemDto::GetOccurenceId() {
    const auto& limits = PurchaseConstraints;
    Text seasonal = GameConfigManager::Instance->GetSeasonalCurrencyKey();
    // Once the season is over, its battle pass and currency go off sale even if their schedule
    // still runs. No answer counts as not over.
    if ((HasBattlePassReward() || HasCurrencyReward(seasonal)) && (*IsSeasonOver)().value_or(false))
        return OccurrenceId = -1;
    return OccurrenceId = AskSchedule([&] {
               return CronStringParser::GetOccurenceId(limits.StartDate, limits.EndDate, limits.Duration,
                                                       limits.CronString);
           });
}

int64_t ShopItemDto::GetActiveOccurenceStartEpoch() const {
    const auto& limits = PurchaseConstraints;
    return AskSchedule([&] {
        return CronStringParser::GetActiveOccurenceEpoch(limits.StartDate, TimeUtility::GetServerTime(),
                                                         limits.CronString, limits.Duration);
    });
}

bool ShopItemDto::HasLimitedPurchases() const {
    return PurchaseConstraints.UserPurchaseLimit != PurchaseConstraints::UNLIMITED_PURCHASE_LIMIT;
}

// Asking for the occurrence first also refreshes OccurrenceId. Live offers share the Id 0, so the
// message id is what tells them apart.
int ShopItemDto::GetPurchaseCount() { return (*PurchaseCountOf)(Id, GetOccurenceId(), KinoaMessageId).value_or(0); }

Text ShopItemDto::GetIAPPrice() const {
    if (Text price = (*StorePriceOf)(StoreId()).value_or(Text()); !price.IsNone()) return price;
    // The fallback is the bare amount of the first cost, without a currency.
    return CostList() && !CostList()->empty() ? Text(ToText(CostList()->front().Amount)) : Text();
}

std::string ShopItemDto::GetBuyRequestId() {
    // The random part tells apart requests made at the same server time.
    return fmt::format("shop-{}-{}", BiEventService::GetServerTime(), Utility::CreateRandomString(5));
}

}

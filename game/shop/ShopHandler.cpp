/*
 * Narrows the shop's items down to what the player can buy, sends the purchases and keeps the
 * counts that limit them. GetShopData joins the static items with the live offers, and the lists
 * by placement, category or badge are filtered from its result. A purchase stays in underWay_
 * until a settled answer comes, so that a repeated one can use the same request id. An accepted
 * answer asks for new counts, and these arrive in SetShopItemsPurchaseCount, which stores them
 * before it tells the listeners. Register connects all this to the questions of other features.
 */
#include "game/shop/ShopHandler.h"

#include "game/ads/ladder/WidgetHooks.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/character/MarketplaceRecords.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/liveops/offers/KinoaActionHandler.h"
#include "game/shop/bi/HomeWidgetsBi.h"
#include "game/shop/bi/ShopMerchandiseBi.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/ui/badges/BadgeHooks.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace shop {

using namespace gameContent;
using api::JoinedCall;
using api::NetworkResponse;
using api::UserCall;
using challenges::ChallengeFlowCoordinator;
using launchpad::BadgeHooks;
using launchpad::HomeWidgetsBi;
using launchpad::WidgetHooks;
using liveops::KinoaBuyShopItemParameters;
using liveops::KinoaManager;
using wallet_and_xp::GlobalResource;
using wallet_and_xp::WalletBalanceVerification;

namespace {

constexpr const char* LastSeenKey = "lastSeenShopIds";
/// Seconds between two requests for the counts that nobody waits for: their changes are pushed.
constexpr double CountPause = 60;

using Item = ShopHandler::Item;
using Items = ShopHandler::Items;

// Both ends are exclusive: with a StartDate of 100 and an EndDate of 200, the item is open from
// 101 to 199.
bool IsOpen(const ShopItemDto& item) {
    int64_t now = TimeUtility::GetServerTime();
    return item.PurchaseConstraints.StartDate < now && now < item.PurchaseConstraints.EndDate;
}

// An occurrence id of -1 rules the item out. With a cron string, the active occurrence must not be
// over either: a start of 1000 and a Duration of 600 pass up to and including 1600.
bool RunsNow(ShopItemDto& item) {
    const auto& limits = item.PurchaseConstraints;
    return item.GetOccurenceId() != -1 &&
           (limits.CronString.IsEmpty() ||
            item.GetActiveOccurenceStartEpoch() + limits.Duration >= TimeUtility::GetServerTime());
}

// CanShowItem is asked only for items with a battle pass reward; others pass.
bool IsForThisPlayer(const ShopItemDto& item) { return !item.HasBattlePassReward() || item.CanShowItem(); }

/// Those that follow the rule.
template <class Rule>
Items Those(const Items& all, Rule rule) {
    // Copies pointers, so the new list keeps the order and shares its records with the old one.
    Items found;
    std::ranges::copy_if(all, std::back_inserter(found), [&](const Item& item) { return rule(*item); });
    return found;
}

// The list's order decides between several matches. In the result of GetShopData, a static item
// therefore wins over a live offer.
template <class Rule>
Item First(const Items& all, Rule rule) {
    auto found = std::ranges::find_if(all, [&](const Item& item) { return rule(*item); });
    return found == all.end() ? nullptr : *found;
}

// An item without a placement section belongs to no category.
bool IsOfCategory(ShopItemDto& item, std::string_view category) {
    const ShopPlacementDto* section = item.PlacementDto();
    return section && section->Category == category;
}

// The item must have a cost list with at least one entry. GetSeasonalShopItemShown lets only such
// items through, and the callers of CanPayCheapest take theirs from it.
const Reward& FirstCost(const Item& item) { return item->CostList()->front(); }

// Compares bare amounts, which works because the lists passed in have a first cost in one and the
// same currency. With first costs of 50, 20 and 80, only the item for 20 is checked against the
// wallet, but with its whole cost list.
bool CanPayCheapest(const Items& items) {
    if (items.empty()) return false;
    auto cheapest = std::ranges::min_element(items, {}, [](const Item& item) { return FirstCost(item).Amount; });
    return WalletBalanceVerification::HasSufficientBalance(*(*cheapest)->CostList());
}

// Member may be a method or a plain flag, as std::invoke reads both. The handler is looked up when
// the question is asked, not when the answer is registered.
template <auto Member>
void Answer(BadgeHooks::Question& question) {
    question->Add(+[] { return bool(std::invoke(Member, ShopHandler::Instance())); });
}

}

// Must give the same key that BuyShopItem builds from its arguments, since PurchaseOutcome
// compares the two to find its own answer.
std::string ShopHandler::KeyOf(const ShopItemDto& item) {
    return item.KinoaMessageId.IsNone() ? ToText(item.Id) : item.KinoaMessageId.Str();
}

void ShopHandler::Init() {
    liveops::KinoaActionHandler::Instance()->OnInAppCurrencyPurchaseTrigger.Add(
        this, &ShopHandler::PurchaseOfferFromInAppCurrency);
}

// ---- what is for sale

Items ShopHandler::GetShopData() {
    // Without a callback this goes through Refresh, which keeps to CountPause, so lists can be
    // built often.
    FetchPurchaseLimit();
    Items items = StaticDataUseCase::Instance()->GetValidShopItems();
    items.insert(items.end(), kinoaShopData_.begin(), kinoaShopData_.end());
    MarkNewItems(items);
    return items;
}

Items ShopHandler::GetPlacementItems(const std::string& placementType) {
    Items items = Those(GetShopData(), [&](const ShopItemDto& item) {
        // Items without UI data drop out here, which lets the sort below dereference UiMetaData()
        // unchecked.
        const UIMetaData* look = item.UiMetaData();
        return look && !look->Placement.IsNone() && Contains(look->Placement.Str(), placementType) && IsOpen(item);
    });
    // Stable, so items of equal rank keep their order, static items before live offers.
    std::ranges::stable_sort(items, {}, [](const Item& item) { return item->UiMetaData()->ItemRank; });
    return GetActiveShopItems(items);
}

Items ShopHandler::GetShopItemsByCategory(const std::string& category) {
    return GetActiveShopItems(Those(GetShopData(), [&](ShopItemDto& item) {
        return item.CurrentlyActive() && IsOpen(item) && IsOfCategory(item, category);
    }));
}

// Doesn't look at StartDate and EndDate. The callers here filter with IsOpen first.
Items ShopHandler::GetActiveShopItems(const Items& shopItems) {
    return Those(shopItems, [](ShopItemDto& item) {
        return item.CurrentlyActive() && RunsNow(item) && !IsSoldOut(item) && IsForThisPlayer(item);
    });
}

// An item with a battle pass reward is also sold out for a premium member, whatever its own count
// says.
bool ShopHandler::IsSoldOut(ShopItemDto& item) {
    return item.PurchaseLimitReached() ||
           (item.HasBattlePassReward() && ChallengeFlowCoordinator::Instance()->IsPremiumMember());
}

// Those with a price in the season's currency.
Items ShopHandler::GetSeasonalShopItemShown() {
    // While the season has no currency key, the list stays empty. The check for an empty cost list
    // has to come before front() is read.
    Text currency = GameConfigManager::Instance->GetSeasonalCurrencyKey();
    return Those(GetShopItemsByCategory(SEASONAL_SHOP), [&](const ShopItemDto& item) {
        const auto* costs = item.CostList();
        return costs && !costs->empty() && !item.IsAdOffer() && !currency.IsEmpty() &&
               costs->front().CurrencyType == currency;
    });
}

// ---- one item

Item ShopHandler::GetShopItemDto(const std::string& storeId) {
    // Lowers the id once, outside the loop: "Gems_1" finds an item whose StoreId() is "gems_1".
    // Whether the item is active or its occurrence runs is left to GetActiveShopItem.
    return First(GetShopData(), [id = ToLower(storeId)](ShopItemDto& item) {
        return item.StoreId() == id && IsOpen(item) && !item.PurchaseLimitReached();
    });
}

Item ShopHandler::GetActiveShopItem(const std::string& storeId) {
    Item item = GetShopItemDto(storeId);
    if (!item) CustomLogger::Log("ShopHandler", "Shop item not found " + storeId);
    // Null has two causes, an unknown id and an item that doesn't run now; only the first is
    // logged.
    return item && item->CurrentlyActive() && RunsNow(*item) ? item : nullptr;
}

Item ShopHandler::GetShopItemForKinoa(const Text& messageId) {
    return First(kinoaShopData_, [&](const ShopItemDto& item) { return item.KinoaMessageId == messageId; });
}

// ---- buying

// One whose answer is lost is repeated with its own id, so the server sells it once. But when the item's count has
// grown, the player knows that he has it, and wants another.
void ShopHandler::BuyShopItem(const std::string& shopItemId, const std::string& requestId,
                              const std::string& sourceForServerBI, const KinoaBuyShopItemParameters* offer) {
    std::string key = offer ? offer->KinoaInAppMessageId.Str() : shopItemId;
    // Creates the entry on the first call, with an empty requestId and sentAt at Never.
    Purchase& purchase = underWay_[key];
    // Never is -1000, so a first purchase gets past this even right after the app's start, as long
    // as Patience is below 1000 seconds. A call that returns here sends nothing; its caller hears
    // the answer to the running request through the events.
    if (Time().realTime < purchase.sentAt + Patience) return; // the popup still holds the player
    int count = CountAll(shopItemId);
    // Say request A was sent at a count of 2 and its answer got lost. A retry that brings id B
    // while the count is still 2 sends A again; once the count is 3, B is sent as a new purchase.
    if (purchase.requestId.empty() || purchase.countBefore != count) purchase.requestId = requestId;
    purchase.countBefore = count;
    purchase.sentAt = Time().realTime;
    UserCall call = UserCall("wallet", "buyShopItem", Constant::API_SOURCE_SHOP)
                        .With("shopItemId", shopItemId)
                        .With("requestId", purchase.requestId)
                        .With("source", sourceForServerBI);
    // The callback carries its own copy of the id, by which OnBuyResponse tells this request from
    // a later one under the same key.
    auto onAnswer = WhileAlive(
        this, [this, key, id = purchase.requestId](const NetworkResponse& answer) { OnBuyResponse(key, id, answer); });
    offer ? call.Post(onAnswer, liveops::KinoaIdParameters(*offer)) : call.Post(onAnswer);
}

void ShopHandler::PurchaseOfferFromInAppCurrency(const KinoaBuyShopItemParameters& offer, const std::string& requestId,
                                                 const std::string& sourceForServerBI) {
    // All live offers share the id "-1", but their entries in underWay_ are kept apart by the
    // message id.
    BuyShopItem("-1", requestId, sourceForServerBI, &offer);
}

void ShopHandler::OnBuyResponse(const std::string& key, const std::string& requestId, const NetworkResponse& answer) {
    auto purchase = underWay_.find(key);
    // Drops an answer that no longer matters: a late one to A after B has taken over, or the
    // second of two answers to A when the first has settled it.
    if (purchase == underWay_.end() || purchase->second.requestId != requestId) return;
    // A settled answer ends the purchase. Otherwise the entry keeps its request id for the retry,
    // and Never lets that retry go out at once instead of after Patience.
    answer.IsSettled() ? void(underWay_.erase(purchase)) : void(purchase->second.sentAt = Never);
    auto response = std::make_shared<character::ResponseData>();
    response->detail = answer.data;
    response->httpStatusCode = answer.responseCode;
    // Also after a failure: the server may have sold the item although its answer was lost, and
    // then only a grown count shows it.
    RenewCounts();
    (*OnBuyAnswer)(key, answer.responseCode, response);
    (*ShopItemPurchasedResponseEvent)(answer.responseCode, response, false);
}

void ShopHandler::FetchLootBoxDropsInfoData(const std::string& lootBoxName, Callback callback) {
    UserCall("unclassified", "lootboxesMetadata", Constant::API_SOURCE_LOOTBOX)
        .With("lootBoxName", lootBoxName)
        .Get(std::move(callback));
}

void ShopHandler::ShowMerchandiseOfferPopup(const Item& itemDto, const std::shared_ptr<MerchandizeOfferPopupData>& data,
                                            std::function<void()> callback, const std::string& triggerReason,
                                            const std::string& triggerCriteria, const std::string& source) {
    MerchandizeOfferPopup::Make()->Show(itemDto, data, source, std::move(callback), triggerReason, triggerCriteria);
}

// ---- how often the player has bought what

std::shared_ptr<JoinedCall> ShopHandler::MakeCountCall() {
    return std::make_shared<JoinedCall>(CountPause, [this](JoinedCall::Callback onAnswer) {
        auto take = [this, onAnswer](const NetworkResponse& answer) {
            std::vector<ShopItemsPurchaseCount> counts;
            // A failed or unreadable answer leaves the old counts in place and raises no event.
            if (answer.responseCode == 200 && TryReadJson(answer.data, counts))
                SetShopItemsPurchaseCount(std::move(counts));
            // Comes after the counts are stored, so whoever waits can read the new ones, and also
            // runs after a failure, so nobody is left waiting.
            onAnswer(answer);
        };
        UserCall("wallet", "shopUserMetadata", Constant::API_SOURCE_SHOP).Post(WhileAlive(this, take));
    });
}

void ShopHandler::FetchPurchaseLimit(Callback callback) {
    // Without a registered user the callback is dropped, not called, so a caller must not depend
    // on it.
    if (!authentication::UserService::IsRegisteredUser()) return;
    callback ? countCall_->Ask(std::move(callback)) : countCall_->Refresh();
}

void ShopHandler::RenewCounts() {
    if (authentication::UserService::IsRegisteredUser()) countCall_->Renew();
}

void ShopHandler::SetShopItemsPurchaseCount(std::vector<ShopItemsPurchaseCount> shopItemsPurchaseData) {
    // Replaces the whole list, so an item missing from the new one counts as never bought. It must
    // be stored before the event, because PurchaseOutcome reads the count again when it hears it.
    shopItemsPurchaseData_ = std::move(shopItemsPurchaseData);
    (*ShopItemPurchasedResponseEvent)(200, nullptr, true);
}

int ShopHandler::GetPurchaseCount(int32_t shopItemId, int32_t occurrenceId, const Text& kinoaId) const {
    // There is no occurrence to count in, and this holds for live offers too, as it is tested
    // first.
    if (occurrenceId == -1) return 0;
    if (!kinoaId.IsNone()) return KinoaManager::Instance()->GetPurchasedCount(kinoaId);
    auto record = std::ranges::find(shopItemsPurchaseData_, shopItemId, &ShopItemsPurchaseCount::ShopItemId);
    if (record == shopItemsPurchaseData_.end()) return 0;
    // Counts are kept per occurrence, under its number as text. With 2 purchases under "3",
    // occurrence 3 gives 2 and occurrence 4 gives 0, so a limit starts afresh with each
    // occurrence.
    const ShopItemPurchaseMetadata* counted = record->Metadata.Find(ToText(occurrenceId));
    return counted ? counted->PurchaseCount : 0;
}

// Adds up the occurrences: 2 in one and 1 in another give 3. BuyShopItem thus notices a purchase
// whichever occurrence it was booked in.
int ShopHandler::CountAll(std::string_view shopItemId) const {
    int count = 0;
    for (const ShopItemsPurchaseCount& item : shopItemsPurchaseData_)
        if (ToText(item.ShopItemId) == shopItemId)
            for (const auto& [occurrence, bought] : item.Metadata) count += bought.PurchaseCount;
    return count;
}

// ---- what is new

void ShopHandler::MarkNewItems(const Items& items) {
    // The saved list replaces the one in memory each time, so a change to lastSeenShopItemIds_
    // that isn't saved is lost at the next GetShopData. With nothing saved, the one in memory
    // stays.
    if (Text seen = ReaderWriter::GetData(LastSeenKey); !seen.IsEmpty()) {
        std::vector<std::string> ids;
        TryReadJson(seen.Str(), ids);
        lastSeenShopItemIds_ = Ids(ids.begin(), ids.end());
    }
    // An id stays in newShopItemIds_ until ClearNewShopItemId takes it out; meeting it again
    // changes nothing, as this is a set.
    for (const Item& item : items)
        if (std::string id = ToText(item->Id); !lastSeenShopItemIds_.contains(id)) newShopItemIds_.insert(id);
}

void ShopHandler::SaveLastSeenIds() const {
    ReaderWriter::SaveData(LastSeenKey, std::vector(lastSeenShopItemIds_.begin(), lastSeenShopItemIds_.end()));
}

bool ShopHandler::IsNewShopItem(const ShopItemDto& itemData) const {
    return newShopItemIds_.contains(ToText(itemData.Id));
}

void ShopHandler::ClearNewShopItemId(const std::string& itemId) {
    // An id that isn't marked as new needs no change and no write to storage.
    if (newShopItemIds_.erase(itemId) == 0) return;
    lastSeenShopItemIds_.insert(itemId);
    // Has to follow at once: MarkNewItems reloads the saved list, and without this id in it the
    // item would be new again.
    SaveLastSeenIds();
}

void ShopHandler::ClearLastSeenEventId(const std::string& shopItemId) {
    // Only an id that was seen becomes new; an unknown one is left alone.
    if (lastSeenShopItemIds_.erase(shopItemId) > 0) newShopItemIds_.insert(shopItemId);
    SaveLastSeenIds();
}

// ---- live offers

void ShopHandler::AddKinoaItemInShopData(const Item& shopItemDto) {
    // Removes an earlier offer of the same message first, so a message has at most one item in the
    // list.
    RemoveKinoaItemFromShopData(shopItemDto->KinoaMessageId);
    kinoaShopData_.push_back(shopItemDto);
    // Called for its side effect, the result is dropped: it runs MarkNewItems, so the offer counts
    // as new before any list is asked for.
    GetShopData();
    StaticDataUseCase::CreateShopPreFetchImageUrlList({shopItemDto});
}

void ShopHandler::RemoveKinoaItemFromShopData(const Text& kinoaMessageId) {
    std::erase_if(kinoaShopData_, [&](const Item& item) { return item->KinoaMessageId == kinoaMessageId; });
}

void ShopHandler::RemoveAllKinoaItems() { kinoaShopData_.clear(); }

// ---- badges

bool ShopHandler::HasAdOffer(const Items& items) {
    // The projection turns each shared pointer into the item, on which IsAdOffer is then called.
    return std::ranges::any_of(items, &ShopItemDto::IsAdOffer,
                               [](const Item& item) -> const ShopItemDto& { return *item; });
}

Items ShopHandler::OnOffer() { return GetActiveShopItems(Those(GetShopData(), &IsOpen)); }

bool ShopHandler::NewShopItemAvailable() {
    return std::ranges::any_of(OnOffer(), [this](const Item& item) { return IsNewShopItem(*item); });
}

bool ShopHandler::IsAdAvailable() { return HasAdOffer(OnOffer()); }

// Looks at the same seasonal items as the method below and differs only in the flag. The flag
// comes first, so after a visit no list is built.
bool ShopHandler::CanPurchaseItemInShop() { return !isUserVisitedShop && CanPayCheapest(GetSeasonalShopItemShown()); }

bool ShopHandler::CanPurchaseItemInSeasonalShop() {
    return !isUserVisitedSeasonShop && CanPayCheapest(GetSeasonalShopItemShown());
}

bool ShopHandler::CanOpenLootBoxWithSeasonalGems() {
    // Looks for the cheapest chest, not the cheapest item. With a balance of 50, another item for
    // 20 and a chest for 100, the method above says yes and this one no.
    return !isUserVisitedSeasonShop && CanPayCheapest(Those(GetSeasonalShopItemShown(), [](ShopItemDto& item) {
        return item.ItemRewardType() == RewardType::LootBox;
    }));
}

// ---- the header above the items of one placement

bool ShopHandler::AllItemsHavingSameTime(const Items& placementItems) {
    // Nothing to compare, and an empty list must not reach front() below.
    if (placementItems.size() < 2) return true;
    const PurchaseConstraints& first = placementItems.front()->PurchaseConstraints;
    return std::ranges::all_of(placementItems, [&](const Item& item) {
        const PurchaseConstraints& limits = item->PurchaseConstraints;
        // Inactive items don't count. Duration matters only with a cron string: 600 and 900 agree
        // for two items without one, but differ for two that share one.
        return !item->CurrentlyActive() || (limits.EndDate == first.EndDate && limits.CronString == first.CronString &&
                                            (limits.CronString.IsEmpty() || limits.Duration == first.Duration));
    });
}

bool ShopHandler::HideTimer(const Items& placementItems) {
    // One active item that wants its timer is enough to show it; an empty list hides it. Active
    // items need UI data here, which those from GetPlacementItems have.
    return std::ranges::none_of(
        placementItems, [](const Item& item) { return item->CurrentlyActive() && !item->UiMetaData()->HideTimer; });
}

const ShopCategoryDisplayName& ShopHandler::GetShopDisplayName() {
    // Parsed at the first call only. The object is created before the parsing, so a text that
    // can't be read isn't tried again at the next call.
    if (!displayData_)
        TryReadJson(GameConfigManager::Instance->GetShopCategoryTabDisplayName(), displayData_.emplace());
    return *displayData_;
}

// ---- what others ask

void ShopHandler::Register() {
    // The lambdas below capture nothing and fetch the instance when they are called, so
    // registering doesn't need the handler itself.
    ShopItemDto::PurchaseCountOf->Add(+[](int32_t itemId, int32_t occurrence, const Text& liveMessage) {
        return Instance()->GetPurchaseCount(itemId, occurrence, liveMessage);
    });
    StaticDataUseCase::OnPurchaseLimitsWanted->Add(+[] { Instance()->RenewCounts(); });
    GlobalResource::OnShopItemsPurchaseCount->Add(+[](const Json& counts) {
        std::vector<ShopItemsPurchaseCount> read;
        // Counts that come along with other data take the same way as fetched ones, so listeners
        // hear of both; unreadable ones are ignored.
        if (TryReadJson(counts, read)) Instance()->SetShopItemsPurchaseCount(std::move(read));
    });

    WidgetHooks::GetActiveShopItem->Add(+[](const std::string& id) { return Instance()->GetActiveShopItem(id); });
    WidgetHooks::ShowMerchandiseOfferPopup->Add(
        +[](const Item& item, const std::string& triggerReason, std::function<void()> onClose) {
            // Passes no callback. The one for closing is set through Shown right after, which
            // needs the popup to be shown already.
            Instance()->ShowMerchandiseOfferPopup(item, nullptr, nullptr, triggerReason, "", "");
            (*MerchandizeOfferPopup::Shown)->onClosed = std::move(onClose);
        });
    HomeWidgetsBi::OnMonetizationWidgetClick->Add(+[](const ShopItemDto& item, const std::string& state) {
        ShopMerchandiseBi().MonetizationWidgetClickEvent(item, state);
    });

    Answer<&ShopHandler::IsAdAvailable>(BadgeHooks::IsAdAvailable);
    Answer<&ShopHandler::IsAdAvailableInOffers>(BadgeHooks::IsAdAvailableInOffers);
    Answer<&ShopHandler::IsAdAvailableInResources>(BadgeHooks::IsAdAvailableInResources);
    Answer<&ShopHandler::IsAdAvailableInSeasonalShop>(BadgeHooks::IsAdAvailableInSeasonalShop);
    Answer<&ShopHandler::CanPurchaseItemInShop>(BadgeHooks::CanPurchaseItemInShop);
    Answer<&ShopHandler::CanPurchaseItemInSeasonalShop>(BadgeHooks::CanPurchaseItemInSeasonalShop);
    Answer<&ShopHandler::CanOpenLootBoxWithSeasonalGems>(BadgeHooks::CanOpenLootBoxWithSeasonalGems);
    Answer<&ShopHandler::NewShopItemAvailable>(BadgeHooks::NewShopItemAvailable);
    // A field, not a method: the badge gets the flag's value at the time of asking.
    Answer<&ShopHandler::isUserVisitedShop>(BadgeHooks::IsUserVisitedShop);
}

}

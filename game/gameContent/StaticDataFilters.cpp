// What one player of this game may see of the static data.

#include "game/api/AppModule.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/gameContent/data/AdsPlacementDto.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/gameContent/images/BattleEventPreFetchImageUrlListCreator.h"
#include "game/gameContent/images/ShopItemPreFetchImageUrlListCreator.h"
#include "game/gameContent/images/WidgetPreFetchImageUrlListCreator.h"

namespace gameContent {

using api::AppModule;

namespace {

/// What the rules may ask about the player; none also when it can't be read.
std::optional<Json> RuleData() {
    // The stored text is read anew on each call, so a filter works with the rule data of that
    // moment.
    Json data;
    if (TryReadJson(ReaderWriter::GetData(Constant::USER_JSON_LOGIC).Str(), data) && data.IsObject()) return data;
    return std::nullopt;
}

// An empty rule lets everyone through and is never evaluated.
bool Passes(const Text& rule, const std::string& data) { return rule.IsEmpty() || JsonLogic::Holds(rule, data); }

/// The items of this game whose rule holds. Without rule data no rule is asked.
template <class T>
std::vector<std::shared_ptr<T>> FilterByRule(std::vector<std::shared_ptr<T>> items, Text T::* appId, Text T::* rule) {
    // The data is turned into text once for the whole list. Without it an item of another game
    // still goes, while one of this game stays whatever its rule says.
    std::optional<Json> data = RuleData();
    std::string gameId = AppModule::GetGameId(), text = data ? data->ToString() : "";
    std::erase_if(items, [&](const auto& item) {
        return !Contains((*item).*appId, gameId) || (data && !Passes((*item).*rule, text));
    });
    return items;
}

std::optional<int32_t> VariantIn(const std::string& test) {
    // The app's id is appended to the test's name, so each app has its own variant of the same
    // test.
    const auto* variant = ABTestHandler::Instance()->GetDataForServerSideAbtest(test + AppModule::GetAppId());
    return variant ? std::optional(variant->VariantNo) : std::nullopt;
}

/// Rules of events may also ask for the player's variants, and for his skill at this kind of play.
std::string EventRuleData(Json data, bool isCash) {
    // A player outside the economy test is shown to the rules as 1000, not as -1: variant 2 stays
    // 2, and none becomes 1000. Outside the events test the number is 0.
    constexpr int32_t NoEconomyVariant = 1000;
    int32_t economy = VariantIn("EconomyABTest_").value_or(-1);
    // The data comes in by value, so these additions don't reach the caller's copy, which serves
    // for both kinds of play.
    return data.Set(Constant::APP_EVENTS_AB_TEST, VariantIn("EventsABTest_").value_or(0))
        .Set(Constant::APP_ECONOMY_AB_TEST, economy < 0 ? NoEconomyVariant : economy)
        .Set("trueSkills", (*StaticDataUseCase::UserTrueSkills)(isCash).value_or(0))
        .ToString();
}

}

EventList StaticDataUseCase::FilterValidGameEvents() {
    // The list is a copy but its events are shared with BattleEvents, so what is set on an event
    // here shows there too.
    EventList events = BattleEvents;
    std::erase_if(events, [gameId = AppModule::GetGameId()](const auto& event) {
        return event->forceInvisible || !event->gameIdToGameDataMap.Contains(gameId);
    });
    std::optional<Json> data = RuleData();
    // Without rule data the events of this game are returned at this point: no rule is asked and
    // no lock condition is set up.
    if (!data) return events;

    // The two texts differ only in the skill rating, and making them before the loop saves
    // building one for each event.
    std::string forCash = EventRuleData(*data, true), forOthers = EventRuleData(*data, false);
    std::erase_if(events, [&](const auto& event) {
        return !Passes(event->jsonLogicFilters, event->IsCashEntryBattle() ? forCash : forOthers);
    });
    // This needs to run only for the events that passed their rules.
    for (const auto& event : events) event->InitLockCondition();
    return events;
}

EventList StaticDataUseCase::GetValidGameEvents(bool forceFilter) {
    if (!battleEventArray_ || forceFilter) {
        // The image list is made only when the events are filtered anew. Callers get a copy of the
        // list and may erase from it without harm to the kept one.
        battleEventArray_ = FilterValidGameEvents();
        BattleEventPreFetchImageUrlListCreator().CreatePreFetchImageUrlList(*battleEventArray_);
    }
    return *battleEventArray_;
}

// The search covers only what the player may see: an event that is held but filtered out gives
// null.
std::shared_ptr<BattleEvent> StaticDataUseCase::FindValidGameEvent(int64_t id) {
    for (const auto& event : GetValidGameEvents())
        if (event->id == id) return event;
    return nullptr;
}

ShopItemList StaticDataUseCase::FilterValidShopItem() const {
    return FilterByRule(shopItems, &ShopItemDto::AppId, &ShopItemDto::JsonLogicFilters);
}

ShopItemList StaticDataUseCase::GetValidShopItems(bool forceFilter) {
    // The emplace returns the list it has just stored, so the images are prepared from the new
    // items.
    if (!shopItemList_ || forceFilter) CreateShopPreFetchImageUrlList(shopItemList_.emplace(FilterValidShopItem()));
    return *shopItemList_;
}

ShopItemList StaticDataUseCase::GetValidIapShopItem(bool forceFilter) {
    if (!iapShopItemList_ || forceFilter) {
        // This list is made from all shop items and kept apart from the general one, so forcing
        // one of them doesn't renew the other.
        iapShopItemList_ = FilterValidShopItem();
        std::erase_if(*iapShopItemList_, [](const auto& item) { return !item->IsIapItem(); });
        CreateShopPreFetchImageUrlList(*iapShopItemList_);
    }
    return *iapShopItemList_;
}

void StaticDataUseCase::CreateShopPreFetchImageUrlList(const ShopItemList& items) {
    ShopItemPreFetchImageUrlListCreator().CreatePreFetchImageUrlList(items);
}

void StaticDataUseCase::InitIapShopItems() {
    ShopItemList items = GetValidIapShopItem();
    // The dates are checked here on a copy, because the kept list doesn't follow the clock. Both
    // ends are exclusive: from 100 to 200, an item is offered at 101 and 199 but not at 100 or
    // 200.
    std::erase_if(items, [now = TimeUtility::GetServerTime()](const auto& item) {
        return item->PurchaseConstraints.StartDate >= now || item->PurchaseConstraints.EndDate <= now;
    });
    (*OnIapItems)(items);
}

AdsPlacementList StaticDataUseCase::FilterValidAdsPlacementData() {
    if (filteredAdsPlacementList) return *filteredAdsPlacementList;
    auto placements = FilterByRule(adsPlacementList, &AdsPlacementDto::AppId, &AdsPlacementDto::JsonLogicFilters);
    // A list made without rule data isn't kept at this point, since its rules haven't been asked.
    if (RuleData()) filteredAdsPlacementList = placements;
    return placements;
}

AdsPlacementList StaticDataUseCase::GetValidAdsPlacementData(bool forceFilter) {
    if (!filteredAdsPlacementList || forceFilter) {
        // When a list is already kept, this call returns that same one, so forcing only prepares
        // the images again. To ask the rules anew, reset the list first, as DropFilteredLists
        // does.
        filteredAdsPlacementList = FilterValidAdsPlacementData();
        WidgetPreFetchImageUrlListCreator().CreatePreFetchImageUrlList(*filteredAdsPlacementList);
    }
    return *filteredAdsPlacementList;
}

SaleList StaticDataUseCase::GetValidSaleEvents() const {
    // Nothing is kept here: each call asks the rules and the clock again, so a sale appears and
    // ends on time.
    SaleList sales = FilterByRule(SaleEvents, &SaleEvent::appId, &SaleEvent::jsonLogicFilters);
    std::erase_if(sales, [](const auto& sale) { return sale->GetSaleEventStatus() != EventDisplayStatus::live; });
    return sales;
}

void StaticDataUseCase::DropFilteredLists() {
    // Only the filtered copies go. The data they were made from stays, so no request is needed to
    // build them again.
    battleEventArray_.reset();
    shopItemList_.reset();
    iapShopItemList_.reset();
    filteredAdsPlacementList.reset();
}

}

#include "game/backend/shop/Shop.h"

#include "engine/text/Parse.h"
#include "game/backend/champs/Treasury.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/realtime/RealTime.h"
#include "game/core/time/CronStringParser.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

using gameContent::Costs;
using gameContent::ShopItemDto;
using gameContent::StaticDataTypes;

namespace {

/// -1 while it isn't on sale.
int32_t OccurrenceOf(const ShopItemDto& item) {
    const auto& limits = item.PurchaseConstraints;
    return CronStringParser::GetOccurenceIdAt(NowInSeconds(), limits.StartDate, limits.EndDate, limits.Duration,
                                              limits.CronString);
}

WebResponse Done() { return Reply(Json().Set("status", "SUCCESS")); }

}

Shop::Shop(Backend& backend)
    : staticData_(backend.Get<StaticData>()),
      treasury_(backend.Get<Treasury>()),
      realTime_(backend.Get<RealTime>()),
      appId_(backend.AppId()) {
    staticData_.Publish(StaticDataTypes::SHOP_ITEM, "wallet/apps/{app}/shopItems", {});
    Replace(Backend::ReadContent("backend/Shop.json"));
    Router& routes = backend.Routes();
    routes.Add("POST", "wallet/apps/{app}/users/{user}/buyShopItem", std::bind_front(&Shop::Buy, this));
    routes.Add("POST", "wallet/apps/{app}/users/{user}/shopUserMetadata",
               [this](const Call& call) { return Reply(CountsOf(call.session.userId)); });
}

void Shop::Replace(const Json& document) {
    items_ = FromJson<std::vector<ShopItemDto>>(document["items"]);
    staticData_.Replace(StaticDataTypes::SHOP_ITEM, Json().Set("shopItemDtoList", document["items"]));
    staticData_.SetValue("SHOP_PLACEMENTS", document["sections"]);
}

const ShopItemDto* Shop::Find(int32_t itemId) const {
    auto found = std::ranges::find(items_, itemId, &ShopItemDto::Id);
    return found == items_.end() ? nullptr : &*found;
}

const ShopItemDto* Shop::FindProduct(std::string_view storeId) const {
    auto found = std::ranges::find_if(
        items_, [&](const ShopItemDto& item) { return item.IsIapItem() && item.StoreId() == storeId; });
    return found == items_.end() ? nullptr : &*found;
}

// ---- a purchase

// The item is part of the reason, so a request that comes again for another one is no repetition.
WebResponse Shop::Buy(const Call& call) {
    std::string requestId = call.Query("requestId");
    const ShopItemDto* item = Find(Parse<int32_t>(call.Query("shopItemId")).value_or(0));
    if (!item) throw Refusal{404, "unknown_item", "There is no such item."};
    if (requestId.empty()) throw Refusal{400, "invalid_request", "The request has no id."};
    if (item->IsIapItem() || item->IsAdOffer() || !item->CostList())
        throw Refusal{400, "other_payment", "This can't be paid with what is in the wallet."};
    Sell(call.session.userId, fmt::format("shop {} {}", item->Id, requestId), *item,
         Treasury::LinesOf(*item->CostList()));
    return Done();
}

void Shop::Sell(const std::string& userId, const std::string& reason, const ShopItemDto& item, const Costs& price) {
    if (treasury_.HasPaid(userId, reason)) return;
    int32_t occurrence = OccurrenceOf(item);
    if (occurrence < 0) throw Refusal{400, "not_on_sale", "This isn't on sale now."};
    const auto* bought = careers_[userId].purchases.Find(ToText(item.Id));
    if (item.HasLimitedPurchases() && bought && bought->OccurrenceId == occurrence &&
        bought->PurchaseCount >= item.PurchaseConstraints.UserPurchaseLimit)
        throw Refusal{400, "sold_out", "You have bought all that you can."};
    if (!treasury_.Sell(userId, reason, price, Treasury::LinesOf(item.RewardsList))) throw Treasury::TooLittle();
    Count(userId, item, occurrence);
}

// ---- counts

void Shop::Count(const std::string& userId, const ShopItemDto& item, int32_t occurrence) {
    auto& bought = careers_[userId].purchases[ToText(item.Id)];
    if (bought.OccurrenceId != occurrence) bought = {.OccurrenceId = occurrence};
    ++bought.PurchaseCount;
    realTime_.PushCommand(
        userId, messaging::LSMessageConstants::SHOP_USER_METADATA,
        Json().Set("userId", userId).Set("appId", appId_).Set("userShopItemMetadata", CountsOf(userId)));
}

Json Shop::CountsOf(const std::string& userId) const {
    Json counts = Json::Array();
    for (const auto& [itemId, bought] : careers_.Get(userId).purchases)
        counts.Add(Json()
                       .Set("shopItemId", *Parse<int32_t>(itemId))
                       .Set("metadata", Json().Set(ToText(bought.OccurrenceId), ToJson(bought))));
    return counts;
}

}

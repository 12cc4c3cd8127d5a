/*
 * Publishes the shop's items and sells them for currency, for a video or after a payment in money.
 * Replace prepares the items and publishes them; purchases then go through Buy, SellForVideo or
 * DeliverPaid. The first two share Sell, which checks the sale period and the limit, while
 * DeliverPaid goes straight to the till. All three end in Count, which keeps the purchases per
 * occurrence of the sale and pushes them to the phone.
 */
#include "game/backend/shop/Shop.h"

#include "engine/text/Parse.h"
#include "game/backend/champs/Treasury.h"
#include "game/backend/content/ContentCheck.h"
#include "game/backend/content/ShownContent.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/realtime/RealTime.h"
#include "game/backend/seasons/Seasons.h"
#include "game/backend/shop/LiveSales.h"
#include "game/backend/shop/LootBoxes.h"
#include "game/backend/shop/Till.h"
#include "game/core/time/CronStringParser.h"
#include "game/liveops/service/KinoaIdParameters.h"
#include "game/messaging/LSMessageConstants.h"
#include "game/shop/popups/DropRateDto.h"

namespace backend {

using gameContent::Reward;
using gameContent::RewardType;
using gameContent::StaticDataTypes;

namespace {

/// -1 while it isn't on sale.
int32_t OccurrenceOf(const Shop::Item& item) {
    const auto& limits = item.PurchaseConstraints;
    return CronStringParser::GetOccurenceIdAt(NowInSeconds(), limits.StartDate, limits.EndDate, limits.Duration,
                                              limits.CronString);
}

std::string TextOf(const Reward& reward) {
    // An amount is written only above one: five of "Key" become "5 Key", a single one just "Key".
    return (reward.Amount > 1 ? ToText(reward.Amount) + " " : "") + reward.DisplayName.Str();
}

// An item without a cost list isn't for currency either, so Buy can dereference the list after
// this check.
bool IsForCurrency(const Shop::Item& item) { return !item.IsIapItem() && !item.IsAdOffer() && item.CostList(); }

Refusal OtherPayment() { return {400, "other_payment", "This can't be paid like that."}; }

}

Shop::Shop(Backend& backend)
    : staticData_(backend.Get<StaticData>()),
      shown_(backend.Get<ShownContent>()),
      till_(backend.Get<Till>()),
      liveSales_(backend.Get<LiveSales>()),
      lootBoxes_(backend.Get<LootBoxes>()),
      realTime_(backend.Get<RealTime>()),
      seasons_(backend.Get<Seasons>()),
      appId_(backend.AppId()) {
    // Published empty at first; Replace below fills it.
    staticData_.Publish(StaticDataTypes::SHOP_ITEM, "wallet/apps/{app}/shopItems", {});
    Json document = Backend::ReadContent("backend/Shop.json");
    Replace(document);
    CheckMembers<std::vector<Item>>("backend/Shop.json", ".items", document["items"]);
    for (const Item& item : items_)
        backend.Get<Treasury>().Check("backend/Shop.json", Treasury::LinesOf(item.RewardsList));
    Router& routes = backend.Routes();
    routes.Add("POST", "wallet/apps/{app}/users/{user}/buyShopItem", std::bind_front(&Shop::Buy, this));
    routes.Add("POST", "wallet/apps/{app}/users/{user}/shopUserMetadata",
               [this](const Call& call) { return Reply(CountsOf(call.session.userId)); });
}

void Shop::Replace(const Json& document) {
    items_ = FromJson<std::vector<Item>>(document["items"]);
    for (Item& item : items_) {
        // This has to come before the copy into the products and before publishing, so that both
        // carry the chest's description.
        DescribeChest(item);
        // Entries are overwritten but not removed, so a product that a later document leaves out
        // stays here.
        if (item.IsIapItem()) products_[item.StoreId()] = item;
        if (IsForCurrency(item)) ForSale(item);
    }
    staticData_.Replace(StaticDataTypes::SHOP_ITEM, Json().Set("shopItemDtoList", ToJson(items_)));
    staticData_.SetValue("SHOP_PLACEMENTS", document["sections"]);
}

// Phones write what is certain only from the description of an item. One of no kind has the chest's own picture.
void Shop::DescribeChest(Item& item) const {
    // Only the first chest among the rewards is described. Its name must be a listed one, or Get
    // throws and the items aren't published.
    auto chest = std::ranges::find(item.RewardsList, RewardType::LootBox, &Reward::RewardType);
    if (chest == item.RewardsList.end()) return;
    const LootBox& box = lootBoxes_.Get(chest->Name);
    std::vector<shop::DropRateDto> odds;
    for (const auto& [reward, probability] : box.drops)
        odds.push_back({TextOf(reward), fmt::format("{}%", probability)});
    std::vector<std::string> certain;
    for (const Reward& reward : box.certain) certain.push_back(TextOf(reward));
    gameContent::UIMetaData& look = item.UiMetaDataList.at(0);
    look.DropsInfo = WriteJson(odds);
    // A chest with nothing certain keeps the list that the document gave the item.
    if (!certain.empty())
        look.GuaranteedItemList = {
            {.RewardType = RewardType::NFT, .Description = "Always in it: " + Join(certain, ", ")}};
}

const Shop::Item& Shop::Get(std::string_view itemId) const {
    // Text that isn't a number is looked up as 0. The result points into the item list, so it
    // mustn't be kept across a Replace.
    auto found = std::ranges::find(items_, Parse<int32_t>(itemId).value_or(0), &Item::Id);
    if (found == items_.end()) throw Refusal{404, "unknown_item", "There is no such item."};
    return *found;
}

// ---- purchases

Shop::Item Shop::ForSale(const Item& item) {
    // Only the cost and the rewards are named to the shown content, under a key such as "item 7".
    // The item makes the trip as JSON and comes back as a new one.
    return FromJson<Item>(shown_.ForSale(fmt::format("item {}", item.Id), ToJson(item), {"costList", "rewardsList"}));
}

// The item is part of the reason, so a request id that comes again for another one is no repetition.
WebResponse Shop::Buy(const Call& call) {
    constexpr const char* LiveOffer = "-1";
    const std::string& userId = call.session.userId;
    std::string itemId = call.Query("shopItemId"), requestId = call.RequestId();
    // This id stands for no item of the list: the body names the live offer, which has its own
    // checks and limit.
    if (itemId == LiveOffer) {
        auto offer = call.Body<liveops::KinoaIdParameters>();
        liveSales_.Sell(userId, requestId, offer.KinoaInAppMessageId, offer.KinoaInApMessageUuid,
                        shop::ClickActionType::collectionResource);
    } else {
        Item item = Get(itemId);
        if (!IsForCurrency(item)) throw OtherPayment();
        // What is paid and what is given both come from this result, not from the listed item.
        item = ForSale(item);
        Sell(userId, fmt::format("shop {} {}", item.Id, requestId), item, *item.CostList());
    }
    return Reply(Json().Set("status", "SUCCESS"));
}

void Shop::Sell(const std::string& userId, const std::string& reason, const Item& item,
                const std::vector<Reward>& price) {
    // Before the checks, so a repeated request isn't refused because its own first try used up the
    // limit or the sale has ended since.
    if (till_.HasSold(userId, reason)) return;
    int32_t occurrence = OccurrenceOf(item);
    if (occurrence < 0 || seasons_.IsTooLateFor(item)) throw Refusal{400, "not_on_sale", "This isn't on sale now."};
    const auto* bought = careers_[userId].purchases.Find(ToText(item.Id));
    // Purchases from another occurrence don't matter. With a limit of 2 and two bought in
    // occurrence 4, the check refuses a third there but lets the first of occurrence 5 through.
    if (item.HasLimitedPurchases() && bought && bought->OccurrenceId == occurrence &&
        bought->PurchaseCount >= item.PurchaseConstraints.UserPurchaseLimit)
        throw Refusal{400, "sold_out", "You have bought all that you can."};
    till_.Sell(userId, reason, price, item.RewardsList);
    Count(userId, item);
}

void Shop::SellForVideo(const std::string& userId, const std::string& reason, const Item& item) {
    if (!item.IsAdOffer()) throw OtherPayment();
    // The price is empty because the video is the payment; the sale period and the limit still
    // hold.
    Sell(userId, reason, item, {});
}

void Shop::DeliverPaid(const std::string& userId, const std::string& reason, const Item& item) {
    // The money is already paid, so neither the sale period nor the limit can refuse it. It is
    // counted only if the till reports a sale.
    if (till_.Sell(userId, reason, {}, item.RewardsList)) Count(userId, item);
}

// ---- counts

void Shop::Count(const std::string& userId, const Item& item) {
    auto& bought = careers_[userId].purchases[ToText(item.Id)];
    // Outside a sale the occurrence is -1, and a paid delivery is added to the count of the last
    // one. A new occurrence starts at 0, so its first purchase makes 1.
    if (int32_t occurrence = OccurrenceOf(item); occurrence >= 0 && occurrence != bought.OccurrenceId)
        bought = {.OccurrenceId = occurrence};
    ++bought.PurchaseCount;
    // The push carries the counts of all his items, not just this one.
    realTime_.PushCommand(
        userId, messaging::LSMessageConstants::SHOP_USER_METADATA,
        Json().Set("userId", userId).Set("appId", appId_).Set("userShopItemMetadata", ToJson(CountsOf(userId))));
}

std::vector<shop::ShopItemsPurchaseCount> Shop::CountsOf(const std::string& userId) const {
    std::vector<shop::ShopItemsPurchaseCount> counts;
    // The keys were written by Count from numeric ids, so parsing them back gives a value.
    for (const auto& [itemId, bought] : careers_.Get(userId).purchases)
        counts.push_back({*Parse<int32_t>(itemId), {{ToText(bought.OccurrenceId), bought}}});
    return counts;
}

}

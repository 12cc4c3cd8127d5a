/*
 * Checks what a shop item sells, whether the player may still buy it and what price it shows.
 * Items are built from JSON or filled in directly. Purchase counts and store prices come from
 * listeners that a test adds to static events, so the same item is asked before and after a
 * listener exists.
 */
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "tests/support/SignedInPlayer.h"

using namespace gameContent;

namespace {

using ShopItemTest = SignedInPlayer;

ShopItemDto Giving(const std::string& reward) { return FromJson<ShopItemDto>(R"({"rewardsList": [)" + reward + "]}"); }

TEST_F(ShopItemTest, TheFirstRewardSaysWhatIsSold) {
    using enum RewardType;
    // The currency's name is compared with its case: `COINS` is Coin, while `coins` falls through
    // to Ticket. With no currency, another kind of reward or an empty list, the result is
    // NoReward.
    for (auto [reward, kind] : {std::pair(R"({"RewardType": "VirtualCurrency", "currencyType": "COINS"})", Coin),
                                {R"({"RewardType": "VirtualCurrency", "currencyType": "coins"})", Ticket},
                                {R"({"RewardType": "VirtualCurrency", "currencyType": "PUSH_S"})", Shard},
                                {R"({"RewardType": "VirtualCurrency"})", NoReward},
                                {R"({"RewardType": "NFT", "currencyType": "COINS"})", NoReward},
                                {"", NoReward}})
        EXPECT_EQ(Giving(reward).ItemRewardType(), kind) << reward;

    ShopItemDto shards = Giving(
        R"({"RewardType": "VirtualCurrency", "currencyCode": "SEASONAL_FALL", "currencyType": "PUSH_S", "Amount": 2.9})");
    // The call is needed for its side effect: it fills in the shard type and the quantity read
    // below. The amount of 2.9 is cut to 2.
    shards.ItemRewardType();
    EXPECT_EQ(shards.ShardType, wallet_and_xp::ShardType::SEASONAL_FALL);
    EXPECT_EQ(shards.BuyingQuantity, 2);

    // A chest name that isn't known falls back to Gear_Gold.
    for (auto [name, chest] : {std::pair("Mystery_Gold", "Mystery_Gold"), {"Something", "Gear_Gold"}}) {
        ShopItemDto box{};
        box.RewardsList = {{.DisplayName = name, .RewardType = LootBox}};
        EXPECT_EQ(box.ItemRewardType(), LootBox);
        EXPECT_EQ(EnumName(box.LootBoxType), chest);
    }
}

TEST_F(ShopItemTest, ALimitCountsThePurchasesOfTheCurrentOccurrence) {
    ShopItemDto item;
    // Rounds down to the start of the day. The sale began two days earlier and repeats at
    // midnight, so today is occurrence 2, counted from 0.
    int64_t midnight = TimeUtility::GetServerTime() / 86400 * 86400;
    item.PurchaseConstraints = {.UserPurchaseLimit = 1,
                                .StartDate = midnight - 2 * 86400,
                                .EndDate = midnight + 86400,
                                .CronString = "0 0 * * *",
                                .Duration = 86399};
    EXPECT_FALSE(item.PurchaseLimitReached());
    // Reports a purchase for occurrence 2 alone, so the limit is reached just when the item asks
    // about today's.
    Subscription bought = ShopItemDto::PurchaseCountOf->Add(
        [](int32_t, int32_t occurrence, const Text&) { return occurrence == 2 ? 1 : 0; });
    EXPECT_TRUE(item.PurchaseLimitReached());
    // A limit of -1 means that there is no limit.
    item.PurchaseConstraints.UserPurchaseLimit = -1;
    EXPECT_FALSE(item.PurchaseLimitReached());
}

TEST_F(ShopItemTest, ThePriceIsTheStoresOrElseTheFirstCost) {
    auto item = FromJson<ShopItemDto>(R"({"storeId": "Gold", "costList": [[{"Amount": 4.99}]]})");
    EXPECT_EQ(item.GetIAPPrice(), "4.99");
    // The listener knows the id in lower case, so the item's `Gold` has to be lowered before it is
    // asked. Its price then replaces the 4.99 of the first cost.
    Subscription store =
        ShopItemDto::StorePriceOf->Add([](const std::string& id) { return id == "gold" ? Text("5,49 €") : Text(); });
    EXPECT_EQ(item.GetIAPPrice(), "5,49 €");
    EXPECT_TRUE(ShopItemDto().GetIAPPrice().IsNone());
}

}

/*
 * Buys through the shop's own calls, and once through its page, and checks what phone and back end
 * agree on afterwards. Each test starts a phone with its wire in memory and reads items and coins
 * from the phone's singletons, so the launch has to come before any lookup. Sales made elsewhere
 * go straight into the back end's shop, and the phone has to learn of them by itself.
 */
#include "engine/stream/StreamFrame.h"
#include "game/authentication/UserService.h"
#include "game/backend/shop/Shop.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "game/character/CharacterModelInfo.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/shop/PurchaseOutcome.h"
#include "game/shop/store/StoreCheckout.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

namespace shop {
namespace {

struct Buying : testing::Test {
    TestPhone phone{TestPhone::Wire::Memory};

    static int Coins() { return static_cast<int>(wallet_and_xp::Wallet::Instance()->AmountOf("COINS")); }
    static ShopHandler::Item Find(const std::string& description) {
        for (const auto& item : ShopHandler::Instance()->GetShopData())
            if (item->Description == description) return item;
        // A missing item ends the test with its name in the message, so callers can use the result
        // without a null check.
        throw std::runtime_error(description + " isn't in the shop");
    }
};

TEST_F(Buying, CoinsBuyAnItemOnceHoweverOftenThePlayerTaps) {
    LaunchAsRegular(phone);
    ShopHandler::Item item = Find("5 Tickets");
    const int coins = Coins(), price = static_cast<int>(item->CostList()->front().Amount);
    std::vector<int64_t> told;
    // told is declared before outcome and so outlives it, which the callback needs because it
    // holds told by reference.
    auto outcome = PurchaseOutcome::Follow(item, [&](int64_t code, const auto&) { told.push_back(code); });
    // The two taps carry different request names, so the second isn't a mere repeat of the first;
    // still only one call may go out.
    for (const char* request : {"shop-1", "shop-2"})
        ShopHandler::Instance()->BuyShopItem(ToText(item->Id), request, "shop_flow_user_initiation");
    phone.WaitFor("the outcome", [&] { return !told.empty(); });
    // The wait above ends with the first answer. This extra second gives a second one time to
    // arrive and fail the check.
    phone.Run(1);
    EXPECT_THAT(told, testing::ElementsAre(200));
    EXPECT_EQ(item->GetPurchaseCount(), 1);
    EXPECT_EQ(Coins(), coins - price);
    EXPECT_EQ(phone.CountCalls("buyShopItem"), 1);
}

TEST_F(Buying, AnItemThatIsTakenAwayMeanwhileIsNoLongerOnSale) {
    LaunchAsRegular(phone);
    phone.Tap("Shop");
    phone.Tap("90");
    phone.WaitForText("BUY THIS ITEM?");
    // The shop is emptied only once the popup is up, so the second tap on 90 asks for an item the
    // back end no longer has.
    phone.Server()([](backend::Backend& backend) {
        Json shop = backend::Backend::ReadContent("backend/Shop.json");
        backend.Get<backend::Shop>().Replace(shop.Set("items", Json::Array()));
    });
    phone.Tap("90");
    phone.WaitForText("This item is no longer on sale.");
}

TEST_F(Buying, WhateverCostsMoneyIsDelivered) {
    phone.Server()([](backend::Backend& backend) {
        backend.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
    });
    LaunchAsRegular(phone);
    for (const auto& item : ShopHandler::Instance()->GetShopData()) {
        if (!item->IsIapItem()) continue;
        SCOPED_TRACE(item->Description.Str());
        std::optional<ShopPurchaseState> end;
        StoreCheckout::Buy(item, item->StoreId(), "test", [&](auto state, const auto&) { end = state; });
        phone.WaitFor("the end", [&] { return end.has_value(); });
        EXPECT_EQ(end, ShopPurchaseState::Success);
        // The count is waited for separately, as it need not be there yet when the checkout
        // reports its end.
        phone.WaitFor("the count", [&] { return item->GetPurchaseCount() == 1; });
    }
}

TEST_F(Buying, CountsComeAnewWithTheChannel) {
    LaunchAsRegular(phone);
    ShopHandler::Item gift = Find("Daily Gift");
    phone.Run(1);
    // Were the limit reached already, the last wait would pass at once and prove nothing.
    ASSERT_FALSE(gift->PurchaseLimitReached());
    phone.SetOffline(true);
    phone.Run(10);
    // On another phone.
    phone.Server()([&, me = authentication::UserService::GetUserId()](backend::Backend& backend) {
        auto& shop = backend.Get<backend::Shop>();
        shop.Sell(me, "elsewhere", shop.Get(ToText(gift->Id)), {});
    });
    phone.SetOffline(false);
    phone.WaitFor("the new count", [&] { return gift->PurchaseLimitReached(); });
}

TEST_F(Buying, GearWhoseNewsWasLostWithTheChannelComesWithTheNextOne) {
    LaunchAsRegular(phone);
    ShopHandler::Item parka = Find("Ice Parka");
    phone.SetOffline(true);
    // Ten seconds more than StreamResumeSeconds, so the sale below happens when the old channel
    // can no longer be resumed.
    phone.Run(StreamResumeSeconds + 10);
    phone.Server()([&, me = authentication::UserService::GetUserId()](backend::Backend& backend) {
        auto& shop = backend.Get<backend::Shop>();
        shop.Sell(me, "just before", shop.Get(ToText(parka->Id)), {});
    });
    phone.SetOffline(false);
    phone.WaitFor("the gear", [] {
        return std::ranges::any_of(character::CharacterModelInfo::Instance()->GearModelInfoDatas,
                                   [](const auto& gear) { return gear->nftTemplateName == "ice_parka"; });
    });
}

}
}

#include "game/backend/shop/Shop.h"

#include "game/backend/shop/LootBoxes.h"
#include "game/backend/wallet/Wallets.h"
#include "tests/game/backend/ChampCalls.h"

namespace backend {
namespace {

class ShopCalls : public ChampCalls {
protected:
    /// The items that ship.
    enum Item { Pass = 1, DailyGift, VideoTickets, SomeTickets = 20, FoxEars = 40, SeasonChest = 50 };

    /// The error code; empty when it is sold.
    std::string Buy(int item, const std::string& requestId = "") {
        auto answer = Ask(ann.player, "POST",
                          fmt::format("wallet/apps/{{app}}/users/{{user}}/buyShopItem?shopItemId={}&requestId={}", item,
                                      requestId.empty() ? ToText(++requests) : requestId));
        return answer.IsSuccess() ? "" : ErrorCode(answer);
    }
    Json Counts() { return Read(Ask(ann.player, "POST", "wallet/apps/{app}/users/{user}/shopUserMetadata")); }
    int Has(const std::string& currency) {
        int amount = 0;
        for (const auto& wallet : Wallet(ann).virtualWallets)
            if (wallet.CurrencyType == currency) amount = wallet.Amount;
        return amount;
    }
    void Give(const std::string& currency, int amount) {
        server([&](Backend& backend) {
            backend.Get<Wallets>().Book(ann.id, fmt::format("gift {}", ++requests), {.virtuals = {{currency, amount}}},
                                        "Gift");
        });
    }

    Phone ann = Join(Ann);
    int requests = 0;
};

TEST_F(ShopCalls, APurchaseIsPaidBroughtAndCountedOnceForItsRequest) {
    int coins = Coins(ann), tickets = Has("TICKETS");
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Buy(SomeTickets, "same"), "");
    EXPECT_EQ(Coins(ann), coins - 250);
    EXPECT_EQ(Has("TICKETS"), tickets + 5);
    EXPECT_EQ(Counts().ToString(), R"([{"shopItemId":20,"metadata":{"0":{"occurrenceId":0,"purchaseCount":1}}}])");
    EXPECT_THAT(Pushed(ann), testing::Contains("SHOP_USER_METADATA"));
    EXPECT_EQ(ann.last["SHOP_USER_METADATA"]["userShopItemMetadata"], Counts());

    Restart();
    EXPECT_EQ(Buy(SomeTickets, "same"), "");
    EXPECT_EQ(Coins(ann), coins - 250);
}

}
}

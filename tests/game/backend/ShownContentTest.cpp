#include "game/backend/content/ShownContent.h"

#include "tests/support/TestBackend.h"

namespace backend {
namespace {

TEST(ShownContent, APriceHoldsLaterOnlyWhenItIsDearerAndNothingElse) {
    constexpr const char *Cash = R"([{"realAmount": {"amount": 2.5, "currency": "QEL"}}])",
                         *Coins = R"([{"virtualAmountList": [{"amount": 100, "currencyType": "COINS"}]}])",
                         *MoreCoins = R"([{"virtualAmountList": [{"amount": 120, "currencyType": "COINS"}]}])",
                         *Tickets = R"([{"virtualAmountList": [{"amount": 2, "currencyType": "TICKETS"}]}])";
    TestApp app;
    TestBackend server;
    int id = 0;
    for (auto [before, after, isLater] :
         {std::tuple("[]", Cash, true), std::tuple(Coins, MoreCoins, true), std::tuple(MoreCoins, Coins, false),
          std::tuple(Coins, Tickets, false), std::tuple(Cash, Coins, false)}) {
        SCOPED_TRACE(after);
        std::string key = ToText(++id);
        Json last;
        for (const char* price : {before, after})
            last = server([&](Backend& backend) {
                return backend.Get<ShownContent>().ForSale(key, Json().Set("fee", Json::Parse(price)), {"fee"});
            });
        EXPECT_EQ(last["fee"], Json::Parse(isLater ? before : after));
    }
}

}
}

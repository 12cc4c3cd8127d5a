/*
 * Checks that content which phones may still be showing keeps its price for a while after the
 * backend has been given a dearer one. The first test asks ShownContent directly, with an old and
 * a new price under one key; the second goes through Events and moves the clock by months, so that
 * remembered versions are outdated by the time the event returns.
 */
#include "game/backend/content/ShownContent.h"

#include "game/backend/games/Events.h"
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
    // An increase waits, also from free to paid and from 100 to 120 coins. A lower price counts at
    // once, and so does a change of currency, as 100 coins and 2 tickets can't be compared.
    for (auto [before, after, isLater] :
         {std::tuple("[]", Cash, true), std::tuple(Coins, MoreCoins, true), std::tuple(MoreCoins, Coins, false),
          std::tuple(Coins, Tickets, false), std::tuple(Cash, Coins, false)}) {
        SCOPED_TRACE(after);
        // Each case has a key of its own, else it would be held to the prices of the case before.
        std::string key = ToText(++id);
        Json last;
        for (const char* price : {before, after})
            last = server([&](Backend& backend) {
                return backend.Get<ShownContent>().ForSale(key, Json().Set("fee", Json::Parse(price)), {"fee"});
            });
        EXPECT_EQ(last["fee"], Json::Parse(isLater ? before : after));
    }
}

TEST(ShownContent, AnEventThatComesBackAfterMonthsHasItsNewFeeAtOnce) {
    constexpr int64_t Months = 90 * 24 * 3600;
    TestApp app;
    TestBackend server;
    // Replaces all events by number 7 with this fee and end, or by none when the fee is 0, and
    // returns the fee that then holds.
    auto has = [&](int fee, int64_t end) {
        return server([&](Backend& backend) {
            auto& events = backend.Get<Events>();
            Json fees = Json::Parse(fmt::format(R"([{{"virtualAmountList": [{{"amount": {}}}]}}])", fee));
            Json dates = Json::Parse(fmt::format(R"([{{"repetitionKeyValueMap": {{"end": "{}"}}}}])", end));
            Json event = Json().Set("id", 7).Set("entryFeeList", fees).Set("repetitions", dates);
            events.Replace(Json().Set("events", fee ? Json().Add(event) : Json::Array()));
            return fee ? events.Find(7)->GetFeeValue() : 0;
        });
    };
    int64_t now = server([](Backend&) { return NowInSeconds(); }), always = now + 100 * Months;
    // Three months at once; the step after it lets the server run at the new time.
    auto pass = [&] { server.GetApp().clock.utc += std::chrono::seconds(Months), server.Step(0); };
    EXPECT_EQ(has(100, always), 100);
    EXPECT_EQ(has(0, 0), 0);
    // This version ends in an hour, so after two jumps it is long over and 140 holds immediately.
    EXPECT_EQ(has(120, now + 3600), 100) << "the phones of before still show that";
    pass(), pass();
    EXPECT_EQ(has(140, always), 140) << "it was over";
    EXPECT_EQ(has(0, 0), 0);
    pass();
    EXPECT_EQ(has(160, always), 160) << "it wasn't there";
    server([](Backend& backend) {
        for (const std::string& text : backend.Get<ShownContent>().VersionsOf("event 7", "{}"))
            EXPECT_NO_THROW(Json::Parse(text)) << "the last version couldn't start any more";
    });
}

}
}

/*
 * Plays the daily prize wheel through its web calls and checks draws, payments and resets against
 * the clock. A spin takes two calls: Draw() has the server choose a slot and keep it, and Credit()
 * pays out the slot that was kept, so a credit without a draw is refused. Draw() first replaces
 * the server's pick function, which makes the outcome certain. Status() reads the day's state,
 * Holdings() looks into the wallet directly, and Pass() moves the time on which the free spin and
 * the progress depend.
 */
#include "game/backend/spinner/Spinner.h"

#include "tests/game/backend/BackendCalls.h"

namespace backend {
namespace {

constexpr int Jackpot = 0, FiftyCoins = 1, XpBoost = 2, Nothing = 4, Day = 86400;

class DailyWheel : public BackendCalls {
protected:
    DailyWheel() {
        // The tests pass up to twelve days, which Ann's token must outlast, so the lifetime is set
        // before she signs in.
        server([](Backend& backend) { backend.GetRules().accessTokenSeconds = 30 * Day; });
        ann = SignIn(Ann);
    }
    engine::WebResponse Call(const char* method, const std::string& endpoint) {
        return Ask(ann, method, "wallet/apps/{app}/users/{user}/placement/lp/platform/Android/" + endpoint);
    }
    static std::string Kind(bool isPaid) { return isPaid ? "?is_paid=True" : "?is_paid=False"; }
    Json Status() { return Read(Call("GET", "userSpinnerRewardStatus")); }
    engine::WebResponse Draw(int slot, bool isPaid) {
        server([slot](Backend& backend) { backend.Get<Spinner>().pick = [slot](auto&) { return slot; }; });
        return Call("GET", "getSelectedSpinSlot" + Kind(isPaid));
    }
    engine::WebResponse Credit(bool isPaid) { return Call("POST", "creditSpinnerRewards/v2" + Kind(isPaid)); }
    Json Spin(int slot, bool isPaid) {
        Read(Draw(slot, isPaid));
        return Read(Credit(isPaid));
    }
    Wallet Holdings() {
        Wallet wallet;
        server([&](Backend& backend) { wallet = backend.Get<Wallets>().Of(ann.Id()); });
        return wallet;
    }
    int Coins() { return Holdings().Virtual("COINS").Amount; }

    Player ann;
};

TEST_F(DailyWheel, ASlotIsDrawnOnceAndPaidOnceAndTheFreeSpinReturnsAtMidnight) {
    EXPECT_EQ(ErrorCode(Credit(false)), "no_spin");
    Read(Draw(FiftyCoins, false));
    Restart();
    // The slot drawn before the restart still waits for its credit, so the new draw gives
    // FiftyCoins and not Jackpot. Otherwise a player could draw until he liked the prize.
    EXPECT_EQ(Read(Draw(Jackpot, false))["slotNumber"].AsInt(), FiftyCoins);
    EXPECT_EQ(Coins(), 500);
    int64_t midnight = Status()["rewardStartDate"].AsInt64() + Day * 1000;
    for (int times = 0; times < 2; ++times)
        EXPECT_EQ(Read(Credit(false))["nextFreeRewardCollectionDate"].AsInt64(), midnight);
    EXPECT_EQ(Coins(), 550);
    EXPECT_EQ(Status()["slotProgression"].AsInt(), 1);

    EXPECT_EQ(ErrorCode(Draw(Jackpot, false)), "no_free_spin");
    Read(Draw(Jackpot, true));
    EXPECT_EQ(ErrorCode(Credit(false)), "no_free_spin");
    Pass(Day);
    EXPECT_EQ(Status()["todayFreeSpinConsumed"].AsInt(), 0);
    Read(Credit(false));
    EXPECT_EQ(Coins(), 1550);
}

TEST_F(DailyWheel, TheCampaignSaysHowSoonAFreeSpinReturns) {
    constexpr int Hour = 3600;
    server([](Backend& backend) {
        auto campaign = backend.Get<Spinner>().Campaign();
        campaign.freeSpinResetTime = Hour;
        backend.Get<Spinner>().Replace(campaign);
    });
    Spin(Nothing, false);
    EXPECT_EQ(ErrorCode(Draw(Nothing, false)), "no_free_spin");
    Pass(Hour);
    Spin(Nothing, false);
}

TEST_F(DailyWheel, PaidSpinsCostTheirFeeAndTheSeventhSpinBringsTheFinalReward) {
    // Three paid spins at 150 each take the 500 coins down to 50, too little for a fourth. Two
    // boosts leave a factor of 2, not 4, and about one hour in all.
    for (int spin = 0; spin < 3; ++spin) Spin(spin < 2 ? XpBoost : Nothing, true);
    EXPECT_EQ(ErrorCode(Draw(Jackpot, true)), "insufficient_balance");
    auto boost = Holdings().boosts.Get("XPMultiplier");
    EXPECT_EQ(boost.multiplier, 2);
    server([&](Backend&) { EXPECT_NEAR(boost.until - NowInSeconds(), 3600, 600); });

    Spin(FiftyCoins, false);
    for (int day = 0; day < 2; ++day) Pass(Day), Spin(Nothing, false);
    // Six spins are done by now, three paid and three free. The days missed do not set the
    // progress back, so the next spin is the seventh and adds the final 500 to the 100 coins.
    Pass(3 * Day);
    EXPECT_EQ(Coins(), 100);
    Spin(Nothing, false);
    EXPECT_EQ(Coins(), 600);
    EXPECT_EQ(Status()["slotProgression"].AsInt(), 0);

    Spin(Nothing, true);
    Pass(7 * Day);
    EXPECT_EQ(Status()["slotProgression"].AsInt(), 0);
}

TEST_F(DailyWheel, ASpinThatStopsAfterMidnightBelongsToTheEvening) {
    Spin(Jackpot, false);
    for (int spin = 1; spin < 6; ++spin) Spin(Nothing, true);
    server([](Backend& backend) { EXPECT_EQ(backend.Get<Spinner>().Campaign().duration, 7); });
    // Moves to two seconds before the midnight that ends the seventh day, today included: at 15:00
    // that is 604800 - 54000 - 2 = 550798 seconds. The draw falls on the last evening and the
    // credit just after it, where it must still complete the round of seven.
    Pass(7 * Day - server([](Backend&) { return NowInSeconds(); }) % Day - 2);
    int before = Coins();
    Read(Draw(Nothing, false));
    Pass(4);
    Read(Credit(false));
    EXPECT_EQ(Coins(), before + 500) << "the campaign's final reward";
    EXPECT_EQ(Status()["todayFreeSpinConsumed"].AsInt(), 0);

    Spin(Nothing, false);
    Pass(Day - 4);
    Read(Draw(Nothing, true));
    Pass(4);
    EXPECT_EQ(Status()["todayFreeSpinConsumed"].AsInt(), 0) << "its credit got lost, and the wheel is loaded anew";
}

TEST_F(DailyWheel, APaidSpinCostsMoreThanItBrings) {
    auto campaign = server([](Backend& backend) { return backend.Get<Spinner>().Campaign(); });
    auto worth = [](const spinner::DailyRewardList& prize) {
        return prize.currencyType == "COINS" ? prize.amount : prize.currencyType == "TICKETS" ? 50 * prize.amount : 0;
    };
    float chances = 0, prizes = 0;
    for (const auto& slot : campaign.slots) {
        chances += slot.probability;
        prizes += slot.probability * float(worth(slot.dailyRewardList.front()));
    }
    float expected = prizes / chances + float(worth(campaign.finalReward.front())) / float(campaign.totalProgression);
    EXPECT_LT(expected, campaign.paidSpin.virtualCurrencyFee.front().amount);
}

TEST_F(DailyWheel, SlotsComeAsOftenAsTheirProbabilitiesSay) {
    server([](Backend& backend) {
        // The zeros stand at both ends, where a pick that is off by one would land. A weight of 25
        // in 100 should come 2500 times; the standard deviation is about 43, so a margin of 300
        // hardly ever fails by chance.
        std::vector<spinner::ServerSlot> slots{{{}, 0}, {{}, 75}, {{}, 25}, {{}, 0}};
        int counts[4] = {};
        for (int i = 0; i < 10000; ++i) ++counts[backend.Get<Spinner>().pick(slots)];
        EXPECT_EQ(counts[0] + counts[3], 0);
        EXPECT_NEAR(counts[2], 2500, 300);
    });
}

}
}

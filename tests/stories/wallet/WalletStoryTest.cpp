/*
 * Checks that money, coins, tickets and points are booked once, however often the same booking is
 * asked for, and that the phone hears of the changes. Bookings are made directly on the server
 * under a user and a text id, and the results are read from the phone's wallet and XP objects. The
 * first test then restarts the phone to see that the balances hold, while the second loses an
 * answer on its way back.
 */
#include "game/authentication/UserService.h"
#include "game/backend/realtime/RealTime.h"
#include "game/backend/wallet/Progress.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/boosters/Booster.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"
#include "game/wallet_and_xp/energy/EnergyService.h"
#include "tests/support/TestPhone.h"

namespace wallet_and_xp {
namespace {

using authentication::UserService;
using backend::Backend;
using backend::MatchOutcome;
using backend::Progress;
using backend::Wallets;

constexpr const char* WithMoney = "5550100099";

// Builds a fee with a cash part and a ticket part; the other values are the same for all fees
// here.
gameContent::EntryFeeList Fee(int cash, int tickets) {
    return {gameContent::EntryFee{20, cash, "QEL", 100}, {{tickets, "TICKETS"}}};
}

void WaitUntilPushesArrive(TestPhone& phone, const std::string& userId) {
    bool arrived = false;
    auto heard = GlobalResource::OnGameResultUpdate->Add([&](const std::string&) { arrived = true; });
    // The condition itself sends a push every time it is checked. A single push sent before the
    // phone listens could be missed, and the wait would then run out.
    phone.WaitFor("a push", [&] {
        phone.Server()(
            [&](Backend& backend) { backend.Get<backend::RealTime>().PushCommand(userId, "GAME_RESULT_UPDATE", ""); });
        return arrived;
    });
}

TEST(WalletStory, FeesPrizesAndPointsAreBookedOnceAndPushedToThePhone) {
    TestPhone phone(TestPhone::Wire::Real);
    phone.LaunchSignedIn(WithMoney);
    Wallet& wallet = *Wallet::Instance();
    std::string me = UserService::GetUserId();
    EXPECT_EQ(wallet.RealBalance(), 75);
    EXPECT_GE(UserService::RetrieveUser()->GetAge(), 18);
    phone.WaitFor("the cash products", [] { return ProductCashUseCase::Instance()->GetStarterPackValue() > 0; });
    phone.WaitFor("the fees", [] { return (*character::ItemFees::Current)->AreLoaded(); });

    // The checks below rely on pushes for the new balances, so the connection must be proven
    // first.
    WaitUntilPushesArrive(phone, me);
    Page page = MakePage("Boosters", {.order = SortingOrder::FeaturePopup});
    Booster::Make(page.body, gameContent::RewardType::XPMultiplier);
    phone.Tap("150");
    phone.WaitFor("the price", [&] { return wallet.AmountOf("COINS") == 350; });

    // The second round repeats every id of the first, so whatever is booked twice shows up in the
    // totals below.
    for (int time = 0; time < 2; ++time)
        phone.Server()([&](Backend& backend) {
            Wallets& wallets = backend.Get<Wallets>();
            // Asks for 11 tickets when the player has 10 in the first round and 8 in the second,
            // so the fee is refused although its cash part is just 1.
            EXPECT_FALSE(wallets.TakeFee(me, "dear", Fee(1, 11)));
            EXPECT_TRUE(wallets.TakeFee(me, "called off", Fee(5, 0)));
            // The repeated refund must not pay the 5 back again.
            wallets.Refund(me, "called off"), wallets.Refund(me, "called off");
            EXPECT_TRUE(wallets.TakeFee(me, "match", Fee(10, 5)));
            wallets.Credit(me, "match", {.winnings = Decimal::Parse("17.5"), .virtuals = {{40, "COINS"}}});
            // The repeated call returns 100 points again without adding them: the total is still
            // 100 after the restart.
            EXPECT_EQ(backend.Get<Progress>().NoteMatch(me, "match", {MatchOutcome::Won, 7, true}), 100);
        });
    phone.WaitFor("the new level", [] { return XP::Instance()->Get()->level == 2; });
    EXPECT_TRUE(XP::Instance()->Get()->IsLevelIncremented());
    // 350 coins were left after the boost, and the 40 won are added once despite two rounds.
    EXPECT_EQ(wallet.AmountOf("COINS"), 390);
    EXPECT_EQ(XP::Instance()->Get()->levelRewardPopupDtos.at(0).title, "3 Tickets");
    // Ten tickets, less the fee of 5, plus the level's 3, make 8.
    EXPECT_EQ(wallet.AmountOf("TICKETS"), 8) << "the fee, and the level's prize once";
    EXPECT_GT(EnergyService::Instance()->GetTimeLeftInSeconds(), 0);
    EXPECT_GT(TrueSkill::Instance()->GetUserTrueSkills(true), TrueSkill::Instance()->GetUserTrueSkills(false));

    phone.Close();
    // The server's clock moves one second past the time for a ticket while the phone is closed, so
    // the count goes from 8 to 9 at the next launch.
    phone.Server().GetApp().clock.utc += std::chrono::seconds(Wallets::SecondsPerTicket + 1);
    phone.Launch();
    EXPECT_EQ(XP::Instance()->Get()->points, 100);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    // The level's prize was announced before the restart and must not be announced again.
    EXPECT_TRUE(XP::Instance()->Get()->levelRewardPopupDtos.empty());
    EXPECT_EQ(Wallet::Instance()->GetWallet()->bonusAmount, 8);
    // 75 less the match fee of 10 plus winnings of 17.5 gives 82.5; the cancelled fee leaves no
    // trace in the balance.
    EXPECT_EQ(Wallet::Instance()->RealBalance(), Decimal::Parse("82.5"));
    EXPECT_EQ(Wallet::Instance()->AmountOf("TICKETS"), 9);

    UserWalletUseCase& calls = *UserWalletUseCase::Instance();
    const auto& stats = UserXpSummaryUseCase::Instance()->UserStatistics;
    calls.FetchLedgerData(1, 4, nullptr);
    phone.WaitFor("ledger and statistics", [&] { return !calls.walletLedgerEntries.empty() && stats; });
    ASSERT_EQ(calls.walletLedgerEntries.size(), 4u);
    EXPECT_EQ(calls.walletLedgerEntries[0].amount, 17.5f); // after the two parts of a fee and of its refund
    EXPECT_EQ(stats->winCount, 1);
    phone.Server()([&](Backend& backend) {
        Progress& progress = backend.Get<Progress>();
        progress.NoteMatch(me, "practice", {MatchOutcome::Drawn});
        // The draw neither extends nor ends the streak, which stands at 1 from the match won
        // above.
        EXPECT_EQ(progress.Of(me).stats.winStreak, 1);
    });
}

TEST(WalletStory, ABoostWhoseAnswerIsLostIsPaidOnce) {
    TestPhone phone;
    phone.LaunchSignedIn();
    Page page = MakePage("Boosters", {.order = SortingOrder::FeaturePopup});
    Booster::Make(page.body, gameContent::RewardType::XPMultiplier);
    bool isLost = true;
    phone.Web().On("POST", "/purchaseReward", [&](const engine::WebRequest& request) {
        // The request reaches the server before its answer is dropped, so the boost is already
        // paid for when the phone sees a failure.
        engine::WebResponse answer = phone.PassOn(request);
        // std::exchange yields true for the first request and false from then on, so the second
        // tap gets the real answer.
        return std::exchange(isLost, false) ? engine::WebResponse{.status = 0} : answer;
    });
    phone.Tap("150");
    phone.Run(1);
    phone.Tap("150");
    phone.Run(1);
    phone.Server()([me = UserService::GetUserId().Str()](Backend& backend) {
        // One payment of 150 leaves 350 coins; a second one would leave 200. The server's own
        // books are read, not the phone's copy.
        EXPECT_EQ(backend.Get<Wallets>().Of(me).Virtual("COINS").Amount, 350);
    });
}

}
}

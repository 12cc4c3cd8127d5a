/*
 * Takes a player through searches and matches while the network, the server or his own fingers
 * make trouble, and checks that he still gets to play and pays only once. Most tests start with
 * Search(), disturb it, and end in ExpectOnePaidMatch(), which loses a match on purpose so that no
 * prize hides a wrong fee: 500 coins less one fee of 100 leaves 400. Later tests watch for objects
 * that pile up, for the lock of a daily contest, and for entries paid with real money.
 */
#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "game/authentication/UserService.h"
#include "game/backend/wallet/Wallets.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/core/device/FakeLocationReadings.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using battle::BattleFlowCoordinator;
using battle::GameResult;
using ui::PanelManager;
using ui::PanelType;
using wallet_and_xp::Wallet;

namespace {

int Coins() { return Wallet::Instance()->AmountOf("COINS"); }
bool IsMatched() { return PanelManager::TopPanel() == PanelType::GamePlayPanel; }

/// A player with 500 coins on his way into short matches against bots.
class RoughRoad : public Test {
protected:
    RoughRoad() { ShortenMatches(phone); }

    void Search() {
        LaunchAsRegular(phone);
        TapEvent(phone, "Club Match");
        phone.WaitForPanel(PanelType::MatchMakingPanel);
    }
    // Changes both the wire and what the device reports about its network. A test that calls
    // SetOffline() alone cuts the wire while the app is still told that it has a network.
    void SetOnline(bool online) {
        phone.SetOffline(!online);
        Device::Current->reachability = online ? Reachability::LocalNetwork : Reachability::NotReachable;
    }
    void LoseAndLeave() {
        WaitForCourt(phone);
        PlayBadly();
        LeaveLostMatch();
    }
    void LeaveLostMatch() {
        WaitForResult(phone);
        EXPECT_EQ(BattleFlowCoordinator::Instance()->battleSession->GetMyResult(), GameResult::LOSE);
        LeaveResult(phone);
    }
    /// Whatever came before, he has paid for this one match of "Club Match" only.
    void ExpectOnePaidMatch() {
        // The defeat matters: a prize would change the sum, and a second fee could no longer be
        // told from it.
        LoseAndLeave();
        EXPECT_EQ(Coins(), 400);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(RoughRoad, ASearchOutlastsThreeSecondsWithoutANetwork) {
    Search();
    phone.Run(3);
    SetOnline(false);
    phone.Run(3);
    SetOnline(true);
    ExpectOnePaidMatch();
}

TEST_F(RoughRoad, ASearchRightAfterALiftFindsItsMatch) {
    LaunchAsRegular(phone);
    phone.SetOffline(true); // but the phone still reports its network
    // The search starts straight after the wire is back, so the app gets no time to notice a dead
    // connection before it needs it.
    phone.Run(29);
    phone.SetOffline(false);
    TapEvent(phone, "Club Match");
    WaitForCourt(phone);
}

TEST_F(RoughRoad, AfterAMinuteWithoutANetworkTheSearchIsTriedAgain) {
    Search();
    phone.Run(2);
    SetOnline(false);
    // The first search gives up within these 35 seconds. The next one starts without a network
    // too, and with the 25 seconds below the minute is full.
    phone.Run(35);
    phone.Tap("Try Again");
    phone.Run(25);
    SetOnline(true);
    // The network alone doesn't revive a search that has failed: the player still finds the button
    // and has to tap it.
    phone.Run(30);
    phone.Tap("Try Again");
    ExpectOnePaidMatch();
}

TEST_F(RoughRoad, WithoutANetworkForGoodTheSearchEndsInTheLobby) {
    Search();
    SetOnline(false);
    phone.WaitForButton("Try Again");
    phone.Tap("×");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    // A search that found nobody costs nothing.
    EXPECT_EQ(Coins(), 500);
}

TEST_F(RoughRoad, TryingAgainAndClosingInOneFrameLeavesNoSearchBehind) {
    // No bot comes for so long that the search has to give up and show both buttons.
    phone.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 1000; });
    Search();
    Vec2 again = phone.WaitForButton("Try Again"), close = phone.WaitForButton("×");
    // From here a bot comes at once, so a search that outlived the closing would soon find its
    // match and take a fee.
    phone.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 0; });
    phone.TapWithTwoFingers(again, close);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    // Time for such a leftover search to show itself in the purse.
    phone.Run(5);
    EXPECT_EQ(Coins(), 500);
    TapEvent(phone, "Club Match");
    ExpectOnePaidMatch();
}

TEST_F(RoughRoad, AServerThatAnswersEveryFourSecondsIsEnough) {
    Search();
    double began = Time().realTime;
    // Holds the channel except for the first tenth of a second in every four, and hands the
    // condition through unchanged. It works by being called at each poll of WaitFor: 8.05 seconds
    // after the start the remainder is 0.05 and messages pass, at 9.05 it is 1.05 and they are
    // held.
    auto isSlowly = [&](bool isDone) {
        phone.Channel().isHeld = std::fmod(Time().realTime - began, 4) > 0.1;
        return isDone;
    };
    phone.WaitFor("an opponent", [&] { return isSlowly(IsMatched()); });
    PlayBadly();
    phone.WaitFor("the result", [&] { return isSlowly(!IsMatched()); }, 1200);
    // Without this the channel would stay as the last poll left it, since nothing calls the lambda
    // any more.
    phone.Channel().isHeld = false;
    LeaveLostMatch();
    EXPECT_EQ(Coins(), 400);
}

TEST_F(RoughRoad, AnAppThatIsClosedAsItsMatchIsFoundHasNotPaidForIt) {
    Search();
    // The fee marks the moment at which the match is found but not yet on the screen. A later 400,
    // after one more match, means that this fee was given back.
    phone.WaitFor("the fee", [] { return Coins() == 400; });
    phone.Restart();
    TapEvent(phone, "Club Match");
    ExpectOnePaidMatch();
}

TEST_F(RoughRoad, TheBackKeyLeavesASearchButNeitherAFoundMatchNorARunningOne) {
    LaunchAsRegular(phone);
    TapEvent(phone, "Club Match");
    // Presses the key at each poll until the coordinator is gone or idle, since a single press
    // could come before the search is ready for it.
    phone.WaitFor(
        "the end of the search",
        [&] {
            phone.PressBack();
            return !BattleFlowCoordinator::HasInstance() || !BattleFlowCoordinator::Instance()->IsUnderWay();
        },
        2);

    TapEvent(phone, "Club Match");
    phone.WaitFor("the fee", [] { return Coins() == 400; });
    // The comma presses the key first and then asks for the court, so the key is hit all through
    // the time between the fee and the match.
    phone.WaitFor("the court", [&] { return phone.PressBack(), IsMatched(); });
    PlayBadly();
    // Not up to its end: a key in the frame in which the result opens would leave that.
    for (int press = 0; press < 100; ++press) phone.PressBack();
    EXPECT_TRUE(IsMatched());
    LeaveLostMatch();
    EXPECT_EQ(Coins(), 400);
}

// Counts the components that exist after each of five matches. The third count is the yardstick,
// because the first matches may create things that rightly stay: 900, 950, 960, 960, 960 passes,
// while a last count of 961 fails.
TEST_F(RoughRoad, MatchesInARowLeaveNothingBehind) {
    phone.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 0; });
    LaunchAsRegular(phone);
    std::vector<size_t> components;
    for (int match = 0; match < 5; ++match) {
        TapEvent(phone, "Friendly Rally");
        LoseAndLeave();
        components.push_back(FindAll<Component>(true).size());
    }
    EXPECT_LE(components.back(), components[2]) << PrintToString(components);
}

TEST_F(RoughRoad, ADailyContestLocksAfterItsPlay) {
    LaunchAsRegular(phone);
    // Looks the event up anew for each check instead of keeping the result across the match.
    auto event = [] { return gameContent::StaticDataUseCase::Instance()->FindValidGameEvent(101); };
    event()->IsDailyContest = true;
    EXPECT_FALSE(event()->IsEventLocked());
    TapEvent(phone, "Friendly Rally");
    phone.WaitFor("the match's screen",
                  [] { return BattleFlowCoordinator::Instance()->BattleState() == battle::BattleState::GamePlay; });
    EXPECT_FALSE(event()->IsEventLocked()) << "the match may still be called off";
    WaitForCourt(phone);
    EXPECT_TRUE(event()->IsEventLocked());
    // The lock belongs to the event that was played, not to its neighbor.
    EXPECT_FALSE(gameContent::StaticDataUseCase::Instance()->FindValidGameEvent(102)->IsEventLocked());
}

/// The token build and the dollar build.
class CashEntry : public RoughRoad, public WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(, CashEntry, Values("QEL", "USD"));

TEST_P(CashEntry, IsPlayedToItsResult) {
    const std::string currency = GetParam();
    // Rewrites the currency in the events before either phone starts. For "QEL" the replacement
    // changes nothing.
    ShortenMatches(phone, [&](Json& event) { event = Json::Parse(Replace(event.ToString(), "QEL", currency)); });
    TestPhone winner{TestPhone::Beside{phone}};
    // Keeps the subscriptions until the end of the test, so that the place can still be looked up
    // during the match.
    std::vector<Subscription> geocoders;
    // Has to run inside the app of the phone it is given, because settings, location, user and
    // wallet are those of the current app. It returns the balance once the deposit has arrived,
    // from which gain and loss are measured.
    auto launch = [&](TestPhone& one, const std::string& number) {
        if (currency != "QEL") core::FakeCloudPlatform::Use()->settings.fetched["real_currency"] = currency;
        core::FakeLocationReadings::Use()->status = core::LocationStatus::Running;
        geocoders.push_back(core::PellmarBridge::OnGetLocation->Add([](double, double) { return "US/CA/94103"; }));
        LaunchAsRegular(one, number);
        // The id is fetched while the lambda is made, so in the player's app and not in the
        // server's.
        one.Server()([&, me = authentication::UserService::GetUserId()](backend::Backend& backend) {
            backend.Get<backend::Wallets>().Book(me, "test", {.currency = currency, .deposit = 100}, "Deposit");
        });
        one.WaitFor("the deposit", [] { return Wallet::Instance()->RealBalance() >= 100; });
        return Wallet::Instance()->RealBalance();
    };
    Decimal lost, won = launch(winner, "5550100097");
    // The winner's phone was built last and is the current one, so this one has to be entered
    // first. The comma runs the launch to its end before the event is tapped.
    phone.App()([&] { lost = launch(phone, "5550100099"), TapEvent(phone, "Prize Fight"); });
    TapEvent(winner, "Prize Fight");
    WaitForCourt(winner);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    phone.App()([&] {
        LoseAndLeave();
        // Built from whole numbers to stay exact: the loser goes from 100 to 97.5, and below the
        // winner goes from 100 to 102.
        EXPECT_EQ(Wallet::Instance()->RealBalance() - lost, Decimal(-5) / 2);
    });
    LeaveResult(winner);
    EXPECT_EQ(Wallet::Instance()->RealBalance() - won, Decimal(2));
}

}

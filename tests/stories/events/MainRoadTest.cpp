#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/core/device/FakeLocationReadings.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/utilities/Utility.h"
#include "game/match/bullseye/BullseyeGoals.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/profile/date/DateSelector.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using battle::BattleFlowCoordinator;
using battle::GameResult;
using ui::PanelType;
using wallet_and_xp::XP;

namespace {

int Coins() { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); }

/// Plays the event that was tapped, reads its result and goes back. Answers whether the player has won.
bool PlayAndReturn(TestPhone& phone, const std::string& picture) {
    int points = XP::Points();
    PlayUntilResult(phone);
    GameResult result = BattleFlowCoordinator::Instance()->battleSession->GetMyResult().value();
    EXPECT_THAT(result, testing::AnyOf(GameResult::WIN, GameResult::LOSE));
    EXPECT_TRUE(phone.Shows(result == GameResult::WIN ? "You Won" : "You Lost"));
    EXPECT_GT(XP::Points(), points);
    EXPECT_TRUE(phone.Shows(ToText(XP::Points() - points)));
    ExpectNoScreenFaults(picture);
    LeaveResult(phone);
    return result == GameResult::WIN;
}

TEST(MainRoad, AFreeMatchAgainstABotAndThenOneForCoins) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.WaitForText("Dadiz");
    ExpectNoScreenFaults("events");
    int coins = Coins();

    TapEvent(phone, "Friendly Rally");
    coins += PlayAndReturn(phone, "result-free") ? 25 : 0;
    EXPECT_EQ(Coins(), coins);
    EXPECT_TRUE(core::Utility::IsFueMatchCompleted());

    TapEvent(phone, "Club Match");
    WaitForCourt(phone);
    EXPECT_EQ(Coins(), coins -= 100);
    coins += PlayAndReturn(phone, "result-coins") ? 180 : 0;
    EXPECT_EQ(Coins(), coins);
    phone.WaitForText(ToText(coins));
    ExpectNoScreenFaults("events-after");
}

TEST(MainRoad, CashIsPlayedForOnlyByWhoIsOldEnoughAndNeverAgainstABot) {
    for (bool isAdult : {false, true}) {
        TestPhone phone(TestPhone::Wire::Memory);
        core::FakeLocationReadings::Use()->status = core::LocationStatus::Running;
        auto geocoder = core::PellmarBridge::OnGetLocation->Add([](double, double) { return "US/CA/94103"; });
        phone.LaunchSignedIn("5550100099");
        authentication::UserService::RetrieveUser()->birthDate = "";
        Decimal cash = wallet_and_xp::Wallet::Instance()->RealBalance();
        TapEvent(phone, "Prize Fight");
        phone.WaitForPanel(ui::PanelType::DateSelectorPanel);
        ui::PanelManager::LastShownPanel().As<profile::DateSelector>()->SetCurrentDate({isAdult ? 1990 : 2020, 1, 1});
        phone.Tap("Confirm");
        phone.Run(3);
        EXPECT_EQ(phone.Shows("Age Requirement"), !isAdult);
        EXPECT_FALSE(phone.Shows("GO TO SHOP"));
        if (isAdult) phone.WaitForText("Unable to Find an Opponent");
        EXPECT_EQ(wallet_and_xp::Wallet::Instance()->RealBalance(), cash);
    }
}

TEST(MainRoad, AnAsyncMatchAndTheNextOneStraightFromItsResult) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    TapEvent(phone, "Quick Play");
    PlayUntilResult(phone);
    auto first = BattleFlowCoordinator::Instance()->battleSession;
    EXPECT_THAT(first->GetMyResult().value(), testing::AnyOf(GameResult::WIN, GameResult::LOSE));
    EXPECT_TRUE(phone.Shows(ToText(first->GetMyScore())));
    phone.Tap("NEW MATCH");
    PlayAndReturn(phone, "result-async");
}

TEST(MainRoad, ARacketBattleIsPlayedToItsResult) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    TapEvent(phone, "Racket Battle");
    PlayAndReturn(phone, "result-battle");
}

TEST(MainRoad, ASinglePlayerEventNeedsNoSearch) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    int coins = Coins();
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    EXPECT_EQ((*match::BullseyeGoals::CurrentEvent)(), 106);
    PlayUntilResult(phone);
    EXPECT_TRUE(phone.Shows("Well Played"));
    ExpectNoScreenFaults("result-alone");
    phone.Tap("NEW MATCH");
    WaitForCourt(phone);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    phone.WaitForPanel(PanelType::SinglePlayResultScreenPanel, 1200);
    phone.Run(1.7); // the coins are about to fly
    phone.PressBack();
    phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_EQ(Coins(), coins + 20);
    EXPECT_EQ((*match::BullseyeGoals::CurrentEvent)(), std::nullopt);
}

TEST(MainRoad, ASinglePlayerResultWaitsForExperienceThatComesAfterTheAnswer) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.Web().On("POST", "endSinglePlayerGameSession", [&](const WebRequest& request) {
        phone.Channel().isHeld = true;
        return phone.PassOn(request);
    });
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    phone.WaitFor("the end call", [&] { return phone.Channel().isHeld; }, 1200);
    phone.Run(1);
    phone.Channel().isHeld = false;
    WaitForResult(phone);
    EXPECT_TRUE(phone.Shows("XP"));
}

TEST(MainRoad, ATournamentEndsWithItsStandings) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    TapEvent(phone, "Marksman Cup");
    WaitForCourt(phone);
    double began = Time().realTime;
    PlayUntilResult(phone);
    EXPECT_GT(Time().realTime - began, 30);
    EXPECT_THAT(ShownTexts(), testing::Contains(testing::StartsWith("Best score: ")));
    EXPECT_TRUE(phone.Shows("RE-ENTRIES LEFT: 2"));
    ExpectNoScreenFaults("result-tournament");
    phone.Tap("NEW MATCH");
    PlayUntilResult(phone);
    EXPECT_TRUE(phone.Shows("RE-ENTRIES LEFT: 1"));
    LeaveResult(phone);
}

}

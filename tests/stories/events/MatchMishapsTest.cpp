#include "engine/device/Device.h"
#include "engine/net/FakePinger.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using battle::GameResult;
using ui::PanelType;

namespace {

/// For a minute, right after the last point.
void PutAsideWhileHeIsCheered(TestPhone& phone) {
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    for (bool isPlayed : {true, false}) {
        auto hasCome = [&] { return match::GameManager::CurrentGame()->matchInProgress == isPlayed; };
        phone.WaitFor(isPlayed ? "the first serve" : "the last point", hasCome, 600);
    }
    phone.App().Focus(false);
    phone.App().Pause(true);
    Time().realTime += 60;
    phone.App().Pause(false);
    phone.App().Focus(true);
}

/// The real game against a bot of the real back end.
class MatchMishaps : public Test {
protected:
    MatchMishaps() {
        phone.LaunchSignedIn();
        TapEvent(phone, "Friendly Rally");
        WaitForCourt(phone);
    }

    void SetOnline(bool online) {
        phone.SetOffline(!online);
        Device::Current->reachability = online ? Reachability::LocalNetwork : Reachability::NotReachable;
    }
    static std::optional<GameResult> Result() {
        return battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResult();
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(MatchMishaps, AShortTunnelCostsNothing) {
    phone.Run(3);
    SetOnline(false);
    phone.WaitForText("Abandoning in 12s");
    SavePictureIfAsked("match-countdown");
    SetOnline(true);
    phone.WaitForText("Reconnecting...");
    PlayUntilResult(phone);
    EXPECT_THAT(Result(), Optional(AnyOf(GameResult::WIN, GameResult::LOSE)));
}

TEST_F(MatchMishaps, AfterALiftThatThePhoneTookForANetworkTheChannelFollowsThePings) {
    std::vector<int64_t>& pings = FakePinger::Use()->times["127.0.0.1"];
    pings = {-1};
    phone.SetOffline(true);
    phone.Run(29);
    phone.SetOffline(false);
    pings = {1};
    phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); }, 7);
}

TEST_F(MatchMishaps, ALongOneEndsTheMatchAndTheNextOneStarts) {
    SetOnline(false);
    WaitForResult(phone);
    EXPECT_EQ(Result(), GameResult::INTERNET_DISCONNECTED);
    SavePictureIfAsked("match-forfeited");
    EXPECT_TRUE(phone.Shows("Waiting for result..."));
    phone.Run(45);
    SetOnline(true);
    phone.WaitFor("the server's word", [] { return Result() == GameResult::LOSE; }, 45);
    WaitForResult(phone);
    EXPECT_FALSE(phone.Shows("Waiting for result..."));
    SavePictureIfAsked("match-forfeited-result");
    LeaveResult(phone);
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
}

TEST(LostConnection, ItsResultShowsNoPointsOfTheMatchBeforeAndTheBackKeyLeavesItAtOnce) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    (*character::CharacterDataHandler::SelectedCharacter)->xp += 12;
    challenges::UserChallengeUseCase::Instance()->ChallengePointsResponse.emplace().CpPoints = 5;
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    phone.Run(3);
    phone.SetOffline(true);
    Device::Current->reachability = Reachability::NotReachable;
    phone.WaitForPanel(PanelType::ResultsScreenPanel, 60);
    auto result = ui::PanelManager::GetRegisteredPanel<battle::ResultScreenPanelBase>(PanelType::ResultsScreenPanel);
    EXPECT_THAT(result->currentRewards, IsEmpty());
    phone.PressBack();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Run(5);
    EXPECT_FALSE(result && result->Owner().ActiveInHierarchy());
    EXPECT_THAT(ui::PanelManager::GetStack(), ElementsAre("LaunchpadPanel"));
    SavePictureIfAsked("lobby-after-lost-connection");
}

/// Until its result is shown, which the server doesn't know of.
void LoseWithoutANetwork(TestPhone& phone, const char* event) {
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    TapEvent(phone, event);
    WaitForCourt(phone);
    PlayBadly();
    auto isPlaying = [] { return match::GameManager::CurrentGame()->matchInProgress; };
    phone.WaitFor("the first serve", isPlaying, 60);
    phone.WaitFor("the last point", std::not_fn(isPlaying), 300);
    phone.SetOffline(true);
    WaitForResult(phone);
}

TEST(LostConnection, ATournamentsStandingsComeWithTheNetwork) {
    TestPhone phone(TestPhone::Wire::Memory);
    LoseWithoutANetwork(phone, "Marksman Cup");
    EXPECT_FALSE(phone.Shows("3rd"));
    phone.SetOffline(false);
    phone.WaitForText("3rd");
    SavePictureIfAsked("tournament-late-result");
    LeaveResult(phone);
}

TEST(LostConnection, APendingResultComesWithTheNetwork) {
    TestPhone phone(TestPhone::Wire::Memory);
    LoseWithoutANetwork(phone, "Friendly Rally");
    EXPECT_TRUE(phone.Shows("Result Pending"));
    phone.SetOffline(false);
    phone.WaitFor("the result", [&] { return !phone.Shows("Result Pending"); }, 30);
    EXPECT_EQ(battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResult(), GameResult::LOSE);
    SavePictureIfAsked("match-late-result");
    LeaveResult(phone);
}

TEST(LostConnection, AMatchThatTheBackEndHasLostIsCancelledAndItsFeeIsBack) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    TapEvent(phone, "Club Match");
    WaitForCourt(phone);
    phone.Run(15);
    phone.Server().Kill(), phone.Server().Restart();
    phone.WaitForText("Match Cancelled");
    WaitForResult(phone);
    EXPECT_FALSE(phone.Shows("Waiting for result..."));
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->AmountOf("COINS"), 500);
    SavePictureIfAsked("match-cancelled");
    LeaveResult(phone);
}

TEST(FirstMatch, GoesOnAfterAMinuteWithoutATouchButNotForEver) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
    auto isPlaying = [] { return match::GameManager::CurrentGame()->matchInProgress; };
    phone.WaitFor("the first serve", isPlaying, 60);
    phone.Run(75);
    EXPECT_TRUE(isPlaying());
    phone.WaitFor("the end", std::not_fn(isPlaying), 45);
    LeaveResult(phone);
}

TEST_F(MatchMishaps, AnAppThatWasPutAsideForTooLongShowsAResultAndThenTheLobby) {
    phone.App().Focus(false);
    Time().realTime += 60;
    phone.App().Focus(true);
    WaitForResult(phone);
    SavePictureIfAsked("match-put-aside");
    LeaveResult(phone);
}

TEST_F(MatchMishaps, WhoPutsHisAppAsideWhileTheWinnerIsCheeredKeepsHisResult) {
    PutAsideWhileHeIsCheered(phone);
    WaitForResult(phone);
    EXPECT_THAT(Result(), Optional(AnyOf(GameResult::WIN, GameResult::LOSE)));
}

TEST(TargetPractice, EndsWithItsResultAlsoWhenItIsPutAsideRightAfterTheLastBall) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    PutAsideWhileHeIsCheered(phone);
    phone.WaitForPanel(PanelType::SinglePlayResultScreenPanel);
}

}

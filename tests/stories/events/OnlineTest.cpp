/*
 * Plays matches between two phones on one back end and checks that both sides agree on opponent,
 * score, result and coins, also when one of them cheats, vanishes or loses its network. The
 * fixture signs both players in and matches them, so a test starts with the fee already due. Code
 * inside one.App() acts for the first phone; what stands outside it, such as a bare PlayBadly() or
 * Coins(), acts for the second, which was set up last. Sums follow from 500 coins, a fee of 100
 * and a prize of 180: a winner ends at 580, a loser at 400.
 */
#include "game/backend/games/Referee.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/GameSessionLink.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using battle::BattleFlowCoordinator;
using battle::GameResult;

namespace {

int Coins() { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); }
battle::BattleSession& Session() { return *BattleFlowCoordinator::Instance()->battleSession; }
// A bot is told by a GameLevel above 0, so this holds only while people are matched with a level
// of 0.
bool IsAgainstBot() { return Session().opponentPlayerInfo->GameLevel > 0; }
bool IsMatched() { return ui::PanelManager::TopPanel() == ui::PanelType::GamePlayPanel; }

/// Two people with 500 coins each, whom the back end has just matched for a fee of 100 and a prize of 180.
class Online : public Test {
protected:
    explicit Online(bool isSecondNew = false) {
        ShortenMatches(one);
        // Long enough for the two to find each other before the back end gives either of them a
        // bot.
        one.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 15; });
        one.App()([&] { LaunchAsRegular(one); });
        LaunchAsRegular(two, "2025550177");
        // Comes after the second launch, so that it is the second player who counts as new, and
        // before the search that has to heed it.
        if (isSecondNew) core::ReaderWriter::SetBool("FUEMatchCompleted", false);
        Meet();
    }

    // Runs the step to its end on the first phone, then on the second. A step that waits for
    // something the other phone must do first belongs in a later call.
    void OnBoth(const std::function<void(TestPhone&)>& step) {
        for (TestPhone* phone : {&one, &two}) phone->App()([&] { step(*phone); });
    }
    void Meet() {
        // Both have to be searching before either waits. With both in one step the first would
        // wait alone until it got a bot.
        OnBoth([](TestPhone& phone) { TapEvent(phone, "Club Match"); });
        OnBoth([](TestPhone& phone) {
            phone.WaitFor("an opponent", &IsMatched);
            EXPECT_FALSE(IsAgainstBot());
        });
    }

    // Has to stay above the other phone: members are built in the order of their declaration, and
    // the second is built beside this one.
    TestPhone one{TestPhone::Wire::Memory};
    TestPhone two{TestPhone::Beside{one}};
};

/// With the setting "fue_enabled" off, also new players meet people.
struct FirstOnline : Online {
    FirstOnline() : Online(true) {}
};

TEST_F(Online, EachHearsHisOwnResultAlsoOfTheNextMatch) {
    for (TestPhone* winner : {&one, &two}) {
        // The constructor has already brought them together for the first round.
        if (winner == &two) Meet();
        OnBoth([&](TestPhone& phone) {
            WaitForCourt(phone);
            if (&phone != winner) return PlayBadly();
            SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
        });
        // A step of its own, since both have to be playing before either waits for the end.
        OnBoth([&](TestPhone& phone) {
            WaitForResult(phone);
            EXPECT_EQ(Session().GetMyResult(), &phone == winner ? GameResult::WIN : GameResult::LOSE);
            LeaveResult(phone);
        });
    }
    // One win and one defeat each, in either order: 500 - 100 + 180 - 100 = 480.
    OnBoth([](TestPhone&) { EXPECT_EQ(Coins(), 480); });
}

TEST_F(FirstOnline, IsAsLongForBoth) {
    OnBoth([](TestPhone& phone) {
        WaitForCourt(phone);
        EXPECT_EQ(match::GameManager::CurrentGame()->pointsToWin, 2);
    });
}

/// As a changed phone does it, whose own word for its defeat never comes.
void ClaimToHaveWon(TestPhone& phone) {
    // Sends the end of the game through a link of its own over the running session, past the
    // game's own reckoning. The short run lets the message leave before the app closes.
    auto session = BattleFlowCoordinator::Instance()->battleSession;
    battle::GameSessionLink(session, messaging::LSMessageService::Instance())
        .SendGameEnd(session->selfUserId, 2, {}, {}, true);
    phone.Run(0.2);
    phone.Close();
}

// Goes through the claim twice: while the match is still open, and once it is lost. Either way the
// honest player must get his win and his prize.
TEST_F(Online, WhoClaimsAWinThatHeHasLostPaysForIt) {
    for (bool isOver : {false, true}) {
        WaitForCourt(two);
        PlayBadly();
        one.App()([] { SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>(); });
        // The flag counts as a number here: false waits for more than 0 lost points, so the match
        // is still open at 1, and true for more than 1, which ends a match to 2.
        two.WaitFor(
            "a lost point", [&] { return match::GameManager::CurrentGame()->opponent->points() > isOver; }, 600);
        // Taken during the match, when the fee has already gone, so the prize must add its full
        // 180 to it.
        int coins = one.App()([] { return Coins(); });
        ClaimToHaveWon(two);
        one.App()([&] {
            WaitForResult(one);
            EXPECT_EQ(Session().GetMyResult(), GameResult::WIN);
            LeaveResult(one);
            EXPECT_GE(Coins(), coins + 180);
        });
        two.Launch();
        two.WaitForPanel(ui::PanelType::LaunchpadPanel);
        if (!isOver) Meet();
    }
    // The second player's purse after two matches without a prize: 500 - 100 - 100.
    EXPECT_EQ(Coins(), 300);
}

// Both ask for a new match at about the same moment and would be the obvious pair. Each must get a
// bot instead, which also shows that the two weren't put together again.
TEST_F(Online, ANewMatchStraightFromTheResultBringsAnotherOpponent) {
    WaitForCourt(two);
    PlayBadly();
    one.App()([&] { PlayUntilResult(one); });
    OnBoth([](TestPhone& phone) {
        WaitForResult(phone);
        phone.TapAt(MiddleOf(ui::PanelManager::LastShownPanel().As<battle::ResultScreenPanelBase>()->newMatchButton));
    });
    OnBoth([](TestPhone& phone) {
        WaitForCourt(phone);
        EXPECT_TRUE(IsAgainstBot());
    });
    PlayBadly();
    WaitForResult(two);
    EXPECT_EQ(Coins(), 300);
}

TEST_F(Online, WhoVanishesInPlayLosesAlsoWhenHeLeads) {
    WaitForCourt(two);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    two.WaitFor("a lead", [] { return Session().GetMyScore() > 0; }, 600);
    two.Close();
    one.App()([&] {
        WaitForResult(one);
        EXPECT_EQ(Session().GetMyResult(), GameResult::WIN);
        LeaveResult(one);
        EXPECT_EQ(Coins(), 580);
    });
    // His purse is read after a new start, so it shows what the back end made of the match: the
    // fee is gone and no prize came, in spite of his lead.
    two.Launch();
    two.WaitForPanel(ui::PanelType::LaunchpadPanel);
    EXPECT_EQ(Coins(), 400);
}

// In a window the app goes on while it is aside.
TEST_F(Online, WhoMinimizesHisAppAtTheLastPointLosesAllTheSame) {
    WaitForCourt(two);
    PlayBadly();
    one.App()([] { SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>(); });
    // One point for the opponent in a match to 2: the next one he wins decides it.
    two.WaitFor("the last point", [] { return match::GameManager::CurrentGame()->opponent->points() > 0; }, 600);
    two.App().Focus(false);
    two.App().Pause(true);
    one.App()([&] {
        WaitForResult(one);
        // Waited for, not checked at once, because the prize may be booked after the result is on
        // the screen.
        one.WaitFor("the prize", [] { return Coins() == 580; }, 60);
    });
}

TEST_F(Online, WhoHasGivenUpKeepsNobodyWaitingWhileHeLooksAtHisResult) {
    WaitForCourt(two);
    two.Run(5);
    two.App().Focus(false);
    // Moves the clock on by a minute without running a frame, so that to the app the whole absence
    // passes between losing and regaining the focus.
    Time().realTime += 60;
    two.App().Focus(true);
    two.WaitForText("Match Abandoned");
    one.App()([&] {
        one.WaitForPanel(ui::PanelType::ResultsScreenPanel, 25);
        EXPECT_EQ(Session().GetMyResult(), GameResult::WIN);
    });
    // His screen says that the match is abandoned before the session holds a result, so the defeat
    // is waited for.
    two.WaitFor("the server's word", [] { return Session().GetMyResult() == GameResult::LOSE; });
}

// The match server, which would say that he still plays, can't be asked either.
TEST_F(Online, WhoHasPlayedOnWithoutTheBackEndHearsThatHeHasLostWhenItIsBack) {
    two.Server()([](backend::Backend& backend) { backend.Get<backend::Referee>().address.clear(); });
    WaitForCourt(two);
    two.Run(15);
    two.SetOffline(true);
    one.App()([&] {
        one.WaitForPanel(ui::PanelType::ResultsScreenPanel, 25);
        EXPECT_EQ(Session().GetMyResult(), GameResult::WIN);
    });
    // The winner already has his result while this phone, cut off, still plays on. It learns of
    // its defeat only after the network is back.
    EXPECT_TRUE(match::GameManager::CurrentGame()->matchInProgress);
    two.SetOffline(false);
    two.WaitForText("Match Abandoned");
    WaitForResult(two);
    EXPECT_TRUE(two.Shows("XP"));
    OnBoth([](TestPhone& phone) { LeaveResult(phone); });
    // Neither player may be left tied to the old match, or this search would find no opponent.
    Meet();
}

TEST_F(Online, WhoVanishesBeforeTheStartCostsNobodyAFee) {
    two.Close();
    one.App()([&] {
        // The game panel has to leave the top first. Otherwise the wait for the court could be met
        // by the match that is falling apart.
        one.WaitFor("a new search", std::not_fn(&IsMatched), 60);
        WaitForCourt(one);
        EXPECT_TRUE(IsAgainstBot());
        // One fee for two searches: the match that never started costs him nothing.
        EXPECT_EQ(Coins(), 400);
    });
    two.Launch();
    two.WaitForPanel(ui::PanelType::LaunchpadPanel);
    EXPECT_EQ(Coins(), 500);
}

/// Who serves and how it stands, as the current phone has it: its own player first.
auto Standing() {
    match::GameInstance& match = *match::GameManager::CurrentGame();
    // The flags become numbers so that all four values share one type and two standings can be
    // compared as a whole.
    return std::array{int(match.player->serving), int(match.opponent->serving), match.player->points(),
                      match.opponent->points()};
}

TEST(FirstMatchOnline, BothPhonesAgreeAfterADoubleFaultAndToTheEnd) {
    TestPhone one{TestPhone::Wire::Memory};
    ShortenMatches(one);
    TestPhone two{TestPhone::Beside{one}};
    one.Server()([](backend::Backend& backend) { backend.GetRules().secondsUntilBot = 15; });
    one.App()([&] {
        one.LaunchSignedIn();
        one.Tap("QUICK PLAY");
    });
    two.LaunchSignedIn("2025550177");
    two.Tap("QUICK PLAY");
    one.App()([&] { WaitForCourt(one); });
    WaitForCourt(two);

    // Nobody touches his phone.
    two.WaitFor("a point", [] { return Standing()[2] + Standing()[3] > 0; }, 90);
    // Gives the point time to reach the other phone before the two are compared.
    two.Run(1);
    auto [serves, receives, own, other] = Standing();
    one.App()([&] {
        // The same standing seen from the other side, with both pairs swapped: {1, 0, 0, 1} on one
        // phone must be {0, 1, 1, 0} on the other.
        EXPECT_EQ(Standing(), (std::array{receives, serves, other, own}));
        PlayBadly();
    });

    PlayUntilResult(two);
    EXPECT_EQ(Session().GetMyResult(), GameResult::WIN);
    one.App()([&] {
        WaitForResult(one);
        EXPECT_EQ(Session().GetMyResult(), GameResult::LOSE);
    });
}

}

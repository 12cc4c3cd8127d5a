/*
 * Plays the ranks page against the fake back end, with rounds that run, end, pay out and fail.
 * Some tests let the server keep the score through Win and AddRival, others put a ready-made board
 * in its place with Serve or Answer. Most first raise the player to level 3, because the page is
 * locked below it. Time is the other input: a test lets the phone run until a round has ended, or
 * moves a clock. Prizes are checked as a difference in coins, read before the round ends.
 */
#include "engine/scene/World.h"
#include "game/authentication/UserService.h"
#include "game/backend/games/Leaderboards.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/presentation/HourGlass.h"
#include "game/core/time/TimeUtility.h"
#include "game/leaderboard/list/LastRoundReward.h"
#include "game/leaderboard/screen/LeaderboardLastRoundPanel.h"
#include "game/leaderboard/screen/LeaderboardUIHandler.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/PlayEvent.h"

namespace leaderboard {
namespace {

using backend::Backend;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;

/// With a first prize of 1 in real money, which the shipped event doesn't have.
class Ranks : public testing::Test {
protected:
    Ranks() {
        // Passes the request on and edits the answer. The search text ends in a comma, so ranks
        // such as 10 or 100 don't match. It is set before the launch, so that requests made while
        // launching are covered too.
        phone.Web().On("GET", "events/CHALLENGELEADERBOARD", [this](const WebRequest& request) {
            WebResponse answer = phone.PassOn(request);
            answer.body = Replace(answer.body, R"("maxRank":1,)",
                                  R"("maxRank":1,"realReward":{"winningAmount":{"amount":1,"currency":"QEL"}},)");
            return answer;
        });
        phone.LaunchSignedIn();
        self = authentication::UserService::GetUserId().Str();
        // Without rivals from the server, the places depend only on the wins that a test notes
        // itself.
        SetRivals(0);
    }

    void SetRivals(int count) {
        phone.Server()([&](Backend& server) { server.Get<backend::Leaderboards>().SetRivals(count); });
    }
    // The level lives on the server and on the phone. Both copies are set, since a page that
    // unlocks on the phone would still not have its wins counted by a server that thinks
    // otherwise.
    void ReachLevel(int level) {
        wallet_and_xp::UserXPResponse xp;
        phone.Server()([&](Backend& server) {
            auto& kept = server.Get<backend::Progress>().Of(self).xp;
            // 250 points are the very start of a level that runs from 250 to 450.
            kept.level = level, kept.points = 250, kept.prevTarget = 250, kept.nextTarget = 450;
            xp = kept;
        });
        wallet_and_xp::XP::Instance()->Set(xp);
    }
    void Win(const std::string& userId, int coins) {
        phone.Server()([&](Backend& server) { server.Get<backend::Leaderboards>().NoteWin(userId, coins); });
    }
    void AddRival(int coins) {
        std::string id;
        phone.Server()([&](Backend& server) {
            id = server.Get<backend::Accounts>().Make().Id();
            // Wins below the unlock level of 3 don't count, so a rival needs a level above it to
            // appear on the board.
            server.Get<backend::Progress>().Of(id).xp.level = 9;
        });
        Win(id, coins);
    }
    // Rounds last 300 seconds, and the wait ends two seconds into the next one. At 290 seconds
    // into a round it is 302 - 290 = 12 seconds, and it is never shorter than 3.
    void WaitForNextRound() { phone.Run(static_cast<double>(302 - TimeUtility::GetServerTime() % 300)); }

    /// A running round of so many players. Rank 0: the player isn't among them.
    void Serve(int players, int ownRank, int64_t secondsLeft = 93'784) {
        // The start lies a second back, so the round is already running. The default time left,
        // 93'784 seconds, is 1d 02h 03m 04s.
        SocialLeaderboardResponse round{.startTime = TimeUtility::GetServerTime() - 1,
                                        .endTime = TimeUtility::GetServerTime() + secondsLeft,
                                        .totalEntries = players};
        for (int rank = 1; rank <= players; ++rank) {
            // The player's own id goes to the wanted rank and the others get made-up ids. Since
            // ranks start at 1, an own rank of 0 matches no row.
            std::string id = rank == ownRank ? self : "rival" + ToText(rank);
            round.topLeaderboardItems.push_back(
                {rank, 12'000'000.0 - 1234 * rank, "COINS", {id, "A_very_long_name_" + ToText(rank), ""}});
            // The near list holds just the player's row and stays empty when he isn't ranked.
            if (rank == ownRank) round.nearLeaderboardItems.push_back(round.topLeaderboardItems.back());
        }
        Answer({.status = 200, .body = WriteJson(round)});
    }
    // Catches only the request for the running board. The one for the last round has "true" in its
    // address and still goes to the server.
    void Answer(const WebResponse& answer) { phone.Web().On("GET", "sendLastLeaderBoard=false", answer); }

    // Runs for a fixed time rather than waiting for a text, because the page may come up locked,
    // empty, failed or filled. A round with less than 3.5 seconds left is over when this returns.
    void Open() {
        phone.Tap("Ranks");
        phone.Run(3.5);
    }
    void Leave() {
        phone.PressBack();
        phone.WaitForButton("Ranks");
    }
    bool ShowsFinalStandings() { return phone.Shows("Final standings"); }
    // Looks the page up on each call, so it needs the ranks page to exist.
    static Ref<LeaderboardScroller> List() { return FindAll<LeaderboardUIHandler>().at(0)->leaderboardScroller; }
    static int Coins() { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); }

    TestPhone phone{TestPhone::Wire::Memory};
    std::string self;
};

TEST_F(Ranks, APlayerWinsAMatchSeesHisPlaceAndGetsItsPrizeWhenTheRoundEnds) {
    ReachLevel(3);
    bool hasWon = false;
    // A match can be lost, so there are up to eight tries, and the first win ends them. More wins
    // would change the amount of 25 expected below.
    for (int match = 0; match < 8 && !hasWon; ++match) {
        TapEvent(phone, "Friendly Rally");
        PlayUntilResult(phone);
        hasWon = battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResult() == battle::GameResult::WIN;
        LeaveResult(phone);
    }
    ASSERT_TRUE(hasWon);
    // With 180 against the 25 of one match, the rival takes first place.
    AddRival(180);
    int coins = Coins();
    phone.Tap("Home");
    Open();
    EXPECT_EQ(List()->userEntryOverlay->rankText->text, "2");
    EXPECT_THAT(List()->userEntryOverlay->amountText->text, testing::EndsWith(">25"));
    EXPECT_TRUE(phone.Shows(authentication::UserService::GetUserName()));
    EXPECT_FALSE(List()->userEntryOverlay->ActiveAndEnabled()) << "his own row is in sight";
    ExpectNoScreenFaults("leaderboard-after-win");

    WaitForNextRound();
    EXPECT_TRUE(phone.Shows("COMPLETED"));
    // The prize for second place is in the wallet before CLAIM REWARDS is tapped, so the button
    // only closes the standings.
    EXPECT_EQ(Coins(), coins + 250);
    phone.Tap("CLAIM REWARDS");
    phone.Run(3);
    EXPECT_FALSE(ShowsFinalStandings());
    Leave(), Open();
    EXPECT_FALSE(ShowsFinalStandings());
}

TEST_F(Ranks, TheFinalStandingsCountWhatOthersHaveWonWhileHeLookedOn) {
    ReachLevel(3);
    Win(self, 100);
    Open();
    EXPECT_EQ(List()->userEntryOverlay->rankText->text, "1");
    // Comes after the page has shown the player as first. The prize of 250 and the "2" in the
    // standings can therefore only come from the server's final count.
    AddRival(180);
    int coins = Coins();
    WaitForNextRound();
    EXPECT_EQ(Coins(), coins + 250);
    EXPECT_EQ(FindAll<LeaderboardLastRoundPanel>().at(0)->rankText->text, "2");
    phone.Tap("CLAIM REWARDS");
    phone.Run(3);
    EXPECT_FALSE(ShowsFinalStandings());
    EXPECT_EQ(List()->userEntryOverlay->rankText->text, "2");
}

TEST_F(Ranks, ARoundThatEndsWhileHeIsAwayIsShownOnceAtHisNextVisit) {
    ReachLevel(3);
    // Starts at the beginning of a round, so that the wins and the visit below fit into one.
    WaitForNextRound();
    AddRival(900), AddRival(800), AddRival(700);
    // Both payments bear the same name "match", so the second must not add to the score: 20, not
    // 40.
    for (int time = 0; time < 2; ++time)
        phone.Server()([&](Backend& server) {
            gameContent::RangedReward prize;
            prize.virtualRewards = {{20, "COINS"}};
            server.Get<backend::Payouts>().Pay(self, "match", prize);
        });
    // Gives the payments time to reach the phone, or they would be mixed into the prize measured
    // below.
    phone.Run(1);
    int coins = Coins();
    Open();
    EXPECT_THAT(List()->userEntryOverlay->amountText->text, testing::EndsWith(">20")) << "a match counts once";
    Leave();
    WaitForNextRound();
    // Three rivals are ahead, which makes this the prize for fourth place. It is paid though the
    // page is closed, while the standings wait for the next visit.
    EXPECT_EQ(Coins(), coins + 100);
    EXPECT_FALSE(ShowsFinalStandings());

    Open();
    EXPECT_TRUE(ShowsFinalStandings());
    ExpectNoScreenFaults("leaderboard-one-prize");
    phone.PressBack();
    phone.WaitForButton("PLAY NOW");
    Leave(), Open();
    EXPECT_FALSE(ShowsFinalStandings());
}

TEST_F(Ranks, BelowItsLevelItIsLockedAndWinsDoNotCount) {
    // Noted while the player is still below level 3. After the unlock the board must ask him to
    // play, which shows that these 100 coins were dropped.
    Win(self, 100);
    Open();
    EXPECT_TRUE(phone.Shows("Level 3"));
    EXPECT_FALSE(CanBeReached(ControlReading("i")));
    EXPECT_FALSE(CanBeReached(ControlReading("PLAY NOW")));
    ExpectNoScreenFaults("leaderboard-locked");
    Vec2 back = phone.WaitForButton("‹");
    // The place of the button is taken once and tapped twice, 0.2 seconds apart, so the second tap
    // comes while the page may already be leaving. The next Open fails if that upsets the home
    // page.
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(back), phone.Run(0.2);

    ReachLevel(3);
    Open();
    EXPECT_FALSE(phone.Shows("Level 3"));
    EXPECT_TRUE(phone.Shows("Play a coin contest to get ranked on the leaderboard!"));
    ExpectNoScreenFaults("leaderboard-empty");
    phone.Tap("PLAY NOW");
    phone.WaitForButton("Ranks");
    phone.WaitForButton("Contests");
}

TEST_F(Ranks, ALongBoardScrollsToThePlayerAndPinsHisRowWhileItIsOutOfSight) {
    ReachLevel(3);
    Serve(30, 21);
    Open();
    // Cut off within the minutes, so that the seconds spent on opening don't matter.
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("Ends In : 1d 02h 0")));
    EXPECT_THAT(ShownTexts(), Contains("1 | 2.20K & more"));
    // Position 1 is the top of the list, far from row 21, so the player's row has to be pinned.
    List()->scrollView->SetVerticalPosition(1);
    phone.Run(0.5);
    ASSERT_TRUE(List()->userEntryOverlay->ActiveAndEnabled());
    ExpectNoScreenFaults("leaderboard-running");

    phone.TapAt(MiddleOf(Ref<Component>(List()->userEntryOverlay)));
    phone.Run(1.5);
    // The tap on the pinned row scrolls the list to the player's own one, and the pinned copy goes
    // away.
    EXPECT_NEAR(List()->scrollView->VerticalPosition(), 0.2, 0.001);
    EXPECT_FALSE(List()->userEntryOverlay->ActiveAndEnabled());

    phone.Tap("i");
    phone.WaitForButton("GOT IT");
    ExpectNoScreenFaults("leaderboard-info");
    phone.Tap("GOT IT");
    phone.WaitForButton("i");

    Leave();
    Serve(5, 0);
    Open();
    EXPECT_EQ(List()->userEntryOverlay->rankText->text, "-");
    ExpectNoScreenFaults("leaderboard-unranked");
    phone.Tap("PLAY");
    phone.WaitForButton("Ranks");
}

TEST_F(Ranks, TheFinalStandingsShowThePrizesOfTheirOwnRound) {
    ReachLevel(3);
    // Rank 1 gets the gift box, rank 6 a single prize of 100, and rank 45 nothing, with a button
    // that reads OKAY instead of CLAIM REWARDS.
    for (auto [rank, button, picture, prize] : {std::tuple(1, "CLAIM REWARDS", "three-prizes", ">3"),
                                                {6, "CLAIM REWARDS", "one-prize", ">100"},
                                                {45, "OKAY", "no-prize", ""}}) {
        // Five seconds outlast the 3.5 of Open, so the round ends while the player is looking at
        // it.
        Serve(50, rank, 5);
        Open();
        phone.WaitForButton(button);
        phone.Run(1.5);
        auto popup = FindAll<LeaderboardLastRoundPanel>().at(0);
        const LastRoundReward& claim = *popup->claimArea;
        EXPECT_EQ(claim.giftBox->ActiveSelf(), rank == 1);
        EXPECT_THAT((rank == 1 ? claim.giftBoxReward : claim.singleReward)->text, testing::EndsWith(prize));
        EXPECT_FALSE(popup->scroller->userEntryOverlay->ActiveAndEnabled()) << "his own row is in sight";
        ExpectNoScreenFaults(std::string("leaderboard-") + picture);
        phone.Tap(button);
        phone.WaitForButton("i");
        Leave();
    }
}

TEST_F(Ranks, APhoneWhoseClockIsAheadStillWaitsForTheRoundsEnd) {
    ReachLevel(3);
    Serve(3, 2, 60);
    // By the phone's clock the round ended 59 minutes ago. Only the server's time may decide.
    phone.App().clock.utc += std::chrono::hours(1);
    Open();
    EXPECT_FALSE(ShowsFinalStandings());
}

TEST_F(Ranks, WhateverTheServerAnswersThePlayerCanLeave) {
    // A server error, a body that isn't JSON, and JSON with a number where a list belongs. After
    // each the hourglass must be gone and the way back open.
    for (const WebResponse& answer : {WebResponse{.status = 500}, WebResponse{.status = 200, .body = "<html>"},
                                      WebResponse{.status = 200, .body = R"({"topLeaderboardItems": 7})"}}) {
        Answer(answer);
        Open();
        EXPECT_FALSE(FindAll<LeaderboardUIHandler>().at(0)->hourGlass->ActiveAndEnabled());
        Leave();
    }
    ReachLevel(3);
    Answer({.status = 200, .body = "{}"});
    Open();
    EXPECT_TRUE(phone.Shows("The next round is coming soon"));
    EXPECT_FALSE(ControlReading("i"));
    ExpectNoScreenFaults("leaderboard-coming-soon");
    Leave();

    Serve(3, 2, 0);
    // Taps and leaves at once instead of using Open. The round is already over, and its standings
    // must not come up on the home page after the player has gone.
    phone.Tap("Ranks");
    Leave();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
}

TEST_F(Ranks, ALonePlayerClimbsPastRivalsAndARestartLosesNeitherHisCoinsNorHisPrize) {
    // Kills the server before it starts again, so what the test expects to survive must already
    // have been stored.
    auto restart = [&] { phone.Server().Kill(), phone.Server().Restart(); };
    auto rank = [&] { return std::stoi(List()->userEntryOverlay->rankText->text); };
    // The restart also drops the SetRivals(0) of the constructor: the test adds no rivals, yet
    // expects the player below third place.
    restart();
    ReachLevel(3);
    Win(self, 25);
    Open();
    EXPECT_GT(rank(), 3);
    ExpectNoScreenFaults("leaderboard-rivals");
    Leave();

    restart();
    ReachLevel(3);
    Win(self, 380);
    Open();
    EXPECT_EQ(rank(), 1);
    Leave();

    int coins = Coins();
    phone.Server().Kill();
    // Ten minutes are two rounds of 300 seconds, so the round ends while the server is down.
    phone.Server().GetApp().clock.utc += std::chrono::minutes(10);
    // The server runs for a second, in which it can settle the missed round, and is then restarted
    // once more. The gain of exactly 500 below shows that the prize was neither lost nor paid
    // twice.
    phone.Server().Restart(), phone.Run(1), restart();
    phone.Restart();
    phone.WaitForButton("Ranks");
    phone.Run(2);
    EXPECT_EQ(Coins(), coins + 500);
}

TEST_F(Ranks, ARoundEndsInTimeAlsoWhenTheServersClockWasAnHourAhead) {
    ReachLevel(3);
    // Reads the wallet on the server, so the result doesn't depend on what the phone has been
    // told.
    auto coins = [&] {
        return phone.Server()(
            [&](Backend& server) { return server.Get<backend::Wallets>().Of(self).Virtual("COINS").Amount; });
    };
    int before = coins();
    auto& clock = phone.Server().GetApp().clock.utc;
    // An hour forward and then back, with two seconds for the server to act on each. A round still
    // due an hour ahead would not end within the wait of at most 302 seconds below.
    for (auto change : {std::chrono::hours(1), std::chrono::hours(-1)}) clock += change, phone.Run(2);
    Win(self, 50);
    WaitForNextRound();
    EXPECT_EQ(coins() - before, 500);
}

TEST_F(Ranks, ARoundThatEndsBelowTheInfoShowsItsStandingsOnTop) {
    ReachLevel(3);
    // Eight seconds leave time to open the page and the info before the round ends below it.
    Serve(4, 2, 8);
    Open();
    phone.Tap("i");
    // Tapped before GOT IT, so the standings must lie above the info and leave it open.
    phone.Tap("CLAIM REWARDS");
    phone.Tap("GOT IT");
    phone.WaitForButton("i");
    Leave();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
}

TEST_F(Ranks, AnUnlockThatWasLeftHalfWayEndsAtTheNextVisit) {
    ReachLevel(3);
    Serve(4, 2);
    // Open would run for 3.5 seconds and could let the unlock finish. Here the player leaves 0.3
    // seconds after the lock's text appears.
    phone.Tap("Ranks");
    phone.WaitForText("Level 3");
    phone.Run(0.3);
    Leave(), Open();
    EXPECT_FALSE(phone.Shows("Level 3"));
    EXPECT_TRUE(phone.Shows("A_very_long_name_4"));
}

TEST_F(Ranks, ALostNetworkOrAFailingEventLeavesAPageThatWorksAtTheNextVisit) {
    ReachLevel(3);
    Serve(4, 2);
    // The flag turns false with the first call, so only the first request for the last round takes
    // the phone offline. Later ones put it online again.
    phone.Web().On("GET", "sendLastLeaderBoard=true", [&, isFirst = true](const WebRequest& request) mutable {
        phone.SetOffline(std::exchange(isFirst, false));
        return phone.PassOn(request);
    });
    Open();
    phone.SetOffline(false);
    EXPECT_FALSE(FindAll<LeaderboardUIHandler>().at(0)->hourGlass->ActiveAndEnabled());
    Leave();

    // The board itself still answers well, so its rows must show, with the prizes of the event
    // loaded earlier.
    for (const WebResponse& answer :
         {WebResponse{.status = 500}, WebResponse{.status = 200, .body = "<html>"},
          WebResponse{.status = 200, .body = R"({"data": {"challengeLeaderBoardEventDtos": [{"rewardList": 7}]}})"}}) {
        phone.Web().On("GET", "events/CHALLENGELEADERBOARD", answer);
        Open();
        EXPECT_TRUE(phone.Shows("A_very_long_name_4"));
        EXPECT_THAT(ShownTexts(), Contains("1 | 2.20K & more")) << "the event that it had";
        Leave();
    }
}

TEST_F(Ranks, ItsAnalyticsCarryThePlayersPlaceAndTheRoundsPrizes) {
    ReachLevel(3);
    auto analytics = bi::FakeStrellBi::Use();
    Serve(4, 2, 6);
    Open();
    phone.Tap("CLAIM REWARDS");
    phone.Run(1);
    auto sent = analytics->Sent();
    // The last number is the amount that Serve gives to rank 2: 12'000'000 - 2 * 1234 =
    // 11'997'532.
    auto own = AllOf(HasSubstr("str_field6=True str_field7=3"), HasSubstr("int_field10=2"),
                     HasSubstr("float_field0=11997532"));
    auto round = AllOf(HasSubstr("str_field11=winning str_field12=coin"), HasSubstr("str_field3=launchpad_view"),
                       HasSubstr("int_field17=-1 int_field4=2 int_field5=4"),
                       HasSubstr("float_field10=1 float_field11=2200 float_field12=27"));
    // Times(1) also catches an event that is sent twice, for instance once when the page opens and
    // again when it refreshes.
    for (const char* name : {"str_field3=event_unlock", "str_field3=content_refresh"})
        EXPECT_THAT(sent, Contains(AllOf(HasSubstr(name), own)).Times(1)) << name;
    for (const char* name : {"str_field0=view_open", "str_field2=leaderboard_result", "str_field2=claim_reward"})
        EXPECT_THAT(sent, Contains(AllOf(HasSubstr(name), round)).Times(1)) << name;
}

TEST_F(Ranks, ThePanelShowsTheSameBoard) {
    ReachLevel(3);
    Serve(4, 2);
    // Opens the board as a panel instead of through the Ranks tab. The served rows and the way
    // back must be the same.
    PanelManager::ShowContentPanel(PanelType::LeaderboardPanel);
    phone.WaitForText("A_very_long_name_4");
    phone.Run(2);
    ExpectNoScreenFaults("leaderboard-panel");
    Leave();
}

}
}

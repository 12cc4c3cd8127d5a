/*
 * Opens the result screens on a simulated phone and follows them from their intro to the panel
 * that comes after, checking words, buttons, flying rewards, reports and exits. A test first calls
 * Play or EnterCup, then changes the event, the session or the lines, and then shows the screen.
 * That order is needed because Play replaces those three and empties the list of exits, and Show
 * hands the lines to the session. Loops reuse one fixture, so a round has to get rid of its screen
 * before the next begins. Times are counted from the opening and depend on how long the steps of
 * the intro last.
 */
#include "game/battle/results/ResultNeighbours.h"
#include "game/battle/results/screen/ResultCounters.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/profile/history/HistoryRows.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/game/battle/results/ShownResult.h"

namespace battle {
namespace {

using enum GameResult;
using testing::ElementsAre;
using testing::IsEmpty;

class ResultScreen : public ShownResult {
protected:
    // Leaves a difference of 12 between the champ's old and present points, which the screen shows
    // as a reward. Play doesn't touch the champ, so one call before a loop serves its later rounds
    // too.
    void EarnChampPoints() {
        auto& champ = **character::CharacterDataHandler::SelectedCharacter;
        champ.previousXp = std::exchange(champ.xp, champ.xp + 12);
    }
    int FlyingIcons() const { return static_cast<int>(panel->Owner().FindBelow("Flights")->ChildCount()); }

    /// Those that can be pressed as they read, the others in brackets.
    std::string Buttons() const {
        // The order is that of the list below, not of the screen, and a button that isn't found is
        // left out. "CONTINUE, (NEW MATCH)" therefore means that two are shown and the second
        // can't be pressed, and an empty text that none of the six is there.
        std::vector<std::string> texts;
        for (const char* text : {"CONTINUE", "DONE", "HOME", "NEW MATCH", "NEXT MISSION", "REMATCH"})
            if (auto button = ButtonReading(text)) texts.push_back(button->interactable ? text : Fill("({0})", text));
        return Join(texts, ", ");
    }

    void EnterCup() {
        Play(ASYNC_AWAITING, 108);
        // Without lines the player's result has to come from the standings. Play doesn't reset
        // those, so a match played after this in the same test would still be shown with them.
        lines.clear();
        standings = std::make_shared<tournament::BattleSessionResult>();
        standings->PlayerResultDataList = {
            {.UserModel = Me(), .Score = 340, .GameResult = ASYNC_AWAITING, .LatestEntryFeeIndex = 1, .Rank = 22}};
        phone.Web().On("GET", "entryResultData", {.status = 200, .body = R"([{"score": 340}, {"score": 200}])"});
    }
};

TEST_F(ResultScreen, WhatWasWonCountsUpAndFliesIntoItsCounter) {
    Play(WIN);
    EarnChampPoints();
    // The wallet holds the 180 coins already, as the screen only displays them. Its counter
    // therefore starts at this amount less 180 and has caught up with it at the end.
    int coins = wallet_and_xp::Wallet::Instance()->AmountOf("COINS");
    Show();
    Ref<Label> counter = panel->Owner().GetInChildren<ResultCounters>()->coins;
    Ref<Label> won = panel->currentRewards.at(0)->rewardAmount;
    phone.Run(0.5);
    EXPECT_EQ(won->text, "0");
    EXPECT_FALSE(phone.Shows("WINNER!"));
    // 1.3 seconds in, the amount is still counting up, somewhere from 100 to 179, and nothing has
    // reached the counter yet.
    phone.Run(0.8);
    EXPECT_THAT(won->text, testing::MatchesRegex("1[0-7][0-9]"));
    EXPECT_EQ(counter->text, ToText(coins - 180));
    phone.Run(1);
    // Two rewards have sent ten icons each. The third one's ten are checked as completed further
    // down, after the first two have landed.
    EXPECT_EQ(FlyingIcons(), 20) << "the champ's points wait";
    EXPECT_EQ(Buttons(), "");
    SavePictureIfAsked("result-flight");
    phone.Run(2);
    EXPECT_EQ(won->text, "180");
    EXPECT_EQ(counter->text, ToText(coins));
    EXPECT_EQ(panel->currentRewards.at(2)->uiReward->completedRewards, 10);
    // The button has to be back at its own size when the intro is over, whatever the landings did
    // to it.
    EXPECT_EQ(panel->homeBtnRect->transform.LocalScale(), Vec3(1));
    for (const char* text : {"You Won", "WINNER!", "7", "4", "30", "12", "Ann of the Very Long Baseline"})
        EXPECT_TRUE(phone.Shows(text)) << text;
    ExpectNoScreenFaults("result-won");
}

TEST_F(ResultScreen, EveryOutcomeHasItsWordsAndButtonsAndKeepsNothingOfTheLast) {
    const struct {
        const char* name;
        GameResult result;
        std::function<void()> change;
        const char *text, *buttons;
    } cases[] = {
        {"rich", WIN,
         [&] {
             // Five halves must read "2.50", with two decimals. The virtual rewards replace the
             // 180 coins of Play, and one of them has an amount of zero.
             lines[0].RealReward = gameContent::EntryFee{.Amount = Decimal(5) / 2};
             lines[0].VirtualRewards = {{2'500'000, "COINS"}, {3, "TICKETS"}, {0, "ANY_S"}, {4, "PUSH_S"}};
         },
         "2.50", "CONTINUE, NEW MATCH"},
        {"mission-won", WIN, [&] { session->IsStoryMode = true; }, "You Won", "HOME, NEXT MISSION"},
        {"mission-lost", LOSE, [&] { session->IsStoryMode = true; }, "You Lost", "HOME, REMATCH"},
        {"first", WIN, [&] { event->isFue = false; }, "You Won", "DONE"},
        {"lost", LOSE, [] {}, "WINNER!", "CONTINUE, NEW MATCH"},
        {"tied", TIE, [] {}, "Waiting for result...", "CONTINUE, NEW MATCH"},
        {"left-by-both", TIE, [&] { lines[0].GameAbandoned = lines[1].GameAbandoned = true; },
         "Ann of the Very Long Baseline", "CONTINUE, NEW MATCH"},
        {"cancelled", ASYNC_CANCELLED, [] {}, "Ann of the Very Long Baseline", "CONTINUE, (NEW MATCH)"},
        {"pending", ASYNC_AWAITING, [&] { event->isAsyncEnabled = true; }, "Searching for opponent...",
         "CONTINUE, (NEW MATCH)"},
        {"unknown", WIN, [&] { lines.clear(); }, "Result Pending", "CONTINUE, (NEW MATCH)"},
        {"abandoned", INTERNET_DISCONNECTED, [] {}, "Abandoned", "CONTINUE, NEW MATCH"},
        {"poor", LOSE, [&] { event->entryFeeList[0].virtualAmountList[0].Amount = 1'000'000; }, "WINNER!",
         "CONTINUE, NEW MATCH"},
        {"poor-without-shop", LOSE,
         [&] {
             // The fee is the one of the row before, where the button could still be pressed. With
             // the setting off, the same shortage locks it and brings up the label. The fee itself
             // sits in the event's copy and is gone with the next Play.
             event->entryFeeList[0].virtualAmountList[0].Amount = 1'000'000;
             core::FakeCloudPlatform::Use()->settings.active["enable_insufficiency_flow"] = "false";
         },
         "Insufficient balance", "CONTINUE, (NEW MATCH)"},
        {"last-entry", LOSE, [&] { event->maxEntryCount = event->entryFeeIndex = 1; }, "RE-ENTRIES LEFT: 0",
         "CONTINUE, (NEW MATCH)"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        Play(one.result);
        // Has to stand between the two: Play builds what is changed here, and ShowWhole passes the
        // lines on.
        one.change();
        ShowWhole();
        EXPECT_TRUE(phone.Shows(one.text));
        EXPECT_EQ(Buttons(), one.buttons);
        // A winner is named only where one side has won and the lines are known. The row "unknown"
        // has WIN as its result but no lines, and so names nobody.
        EXPECT_EQ(phone.Shows("WINNER!"), !lines.empty() && (one.result == WIN || one.result == LOSE));
        // The first card belongs to the player, whoever has won. It goes without the name when
        // there are no lines or the connection was lost.
        EXPECT_EQ(
            phone.Shows(Me().UserName.Str()) && panel->resultPlayerCards[0]->userName->text == Me().UserName.Str(),
            !lines.empty() && one.result != INTERNET_DISCONNECTED);
        ExpectNoScreenFaults(std::string("result-") + one.name);
        Leave();
    }
}

TEST_F(ResultScreen, NoNewMatchIsOfferedOnceTheEventIsOver) {
    auto& now = phone.App().clock.utc;
    for (int tenths : {0, 3, 6}) {
        SCOPED_TRACE(tenths);
        // Puts the clock 13 seconds before a quarter past the next full hour, when event 111 is
        // expected to end. The intro takes 4 of them and the 11 that follow lead past the end. The
        // tenths move the start within a second, so that the result doesn't hang on how the
        // countdown rounds.
        now = std::chrono::ceil<std::chrono::hours>(now) + std::chrono::minutes(15) - std::chrono::seconds(13) +
              std::chrono::milliseconds(100 * tenths);
        // The clock was moved by hand, and the server time has to follow before Play and the
        // screen use it.
        TimeUtility::OnClockSet();
        Play(LOSE, 111);
        ShowWhole();
        EXPECT_EQ(Buttons(), "CONTINUE, NEW MATCH");
        phone.Run(11);
        EXPECT_EQ(Buttons(), "CONTINUE, (NEW MATCH)");
        Leave();
    }
}

TEST_F(ResultScreen, AMatchThatWasCalledOffNamesNothingThatAnotherOneHasBrought) {
    // These 12 points would be listed as a reward after a match that counted. Here they are left
    // from before and must not appear.
    EarnChampPoints();
    Play(ASYNC_CANCELLED);
    ShowWhole();
    EXPECT_THAT(panel->currentRewards, IsEmpty());
}

TEST_F(ResultScreen, ItCanBeLeftAtEveryMomentOfItsIntro) {
    EarnChampPoints();
    // Steps of 0.12 seconds reach into the counting, the flights and the landings, so that Back is
    // pressed in each of these stages at least once.
    for (double moment = 0; moment < 3.6; moment += 0.12) {
        SCOPED_TRACE(moment);
        Play(WIN);
        if (moment < 2.2) ReachLevel(); // later its popup is up, which has to be collected
        Show();
        phone.Run(moment);
        phone.PressBack();
        // Counted after the press, so a sound of the press itself is allowed. The four seconds
        // that follow would outlast the rest of the intro, and a step of it that still ran would
        // add a sound, an icon or a second exit.
        size_t sounds = AudioSource::Played().size();
        phone.Run(4);
        EXPECT_THAT(flow->exits, ElementsAre("close"));
        EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
        EXPECT_FALSE(panel->Owner().ActiveInHierarchy());
        EXPECT_EQ(FlyingIcons(), 0);
        EXPECT_EQ(AudioSource::Played().size(), sounds);
        EXPECT_EQ(panel->homeBtnRect->transform.LocalScale(), Vec3(1));
    }
}

TEST_F(ResultScreen, ANewLevelOpensWhenTheXpHasLandedOrCannotFlyAndTheChampsPointsWaitForIt) {
    EarnChampPoints();
    for (bool canFly : {true, false}) {
        Play(LOSE);
        ReachLevel();
        Show();
        // With no place to fly to, the XP can't land, and the popup must not wait for a landing
        // that never comes: it is up after two seconds, when the flying XP is still on its way.
        // This round is the last, so none after it in this test lacks the destination.
        if (!canFly) panel->rewardAnimDestinationSelector->rewardCurrencyDestinations.XpDestinationSceneObject = {};
        phone.Run(2);
        EXPECT_EQ(PanelManager::TopPanel() == PanelType::LevelUpPopup, !canFly);
        phone.WaitForButton("COLLECT");
        // Back must neither close the popup nor leave the screen beneath it. The button can still
        // be tapped afterwards, and no exit is noted.
        phone.PressBack();
        // The 12 points of the champ haven't landed while the popup is up. They do so within two
        // seconds of its closing.
        EXPECT_EQ(panel->currentRewards.back()->AmountUnderWay(), 12);
        phone.Tap("COLLECT");
        phone.Run(2);
        EXPECT_EQ(panel->currentRewards.back()->AmountUnderWay(), 0);
        EXPECT_THAT(flow->exits, IsEmpty());
        phone.Tap("CONTINUE");
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        EXPECT_THAT(flow->exits, ElementsAre("close"));
    }
}

TEST_F(ResultScreen, ANewLevelOfWhichItHearsLateOpensOnceAndTheChampsPointsFlyOnce) {
    EarnChampPoints();
    for (double moment : {2.3, 2.6, 3.0, 8.0}) {
        SCOPED_TRACE(moment);
        Play(LOSE);
        // Drops the XP that Play has stored, so the screen opens without it and hears of it only
        // when ReachLevel is called.
        session->userXpChange.reset();
        Show();
        phone.Run(moment);
        ReachLevel();
        phone.WaitForButton("COLLECT");
        bool haveFlown = panel->currentRewards.back()->AmountUnderWay() == 0;
        // The champ's points set off at about 2.7 seconds if no level is known by then. A level at
        // 2.3 or 2.6 still holds them back, while one at 3.0 or 8.0 finds them landed by the time
        // its popup can be collected.
        EXPECT_EQ(haveFlown, moment > 2.7);
        phone.Tap("COLLECT");
        phone.WaitForPanel(PanelType::ResultsScreenPanel);
        phone.Run(0.3);
        // Shortly after the popup closes, icons are in the air if the points had been held back.
        // If they had landed before, a second flight would show here.
        EXPECT_EQ(FlyingIcons() == 0, haveFlown);
        phone.Run(5);
        EXPECT_EQ(panel->currentRewards.back()->AmountUnderWay(), 0);
        // The new level has been collected, and five seconds later its popup must not have come
        // again.
        EXPECT_EQ(PanelManager::TopPanel(), PanelType::ResultsScreenPanel);
        phone.Tap("CONTINUE");
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        EXPECT_THAT(flow->exits, ElementsAre("close"));
    }
}

TEST_F(ResultScreen, QuestToastsAndThePrizesOfALateLevelWaitForEachOther) {
    int allowed = 0;
    bool isToastShowing = false;
    auto listening = ResultNeighbours::OnToastsAllowed->Add([&] { ++allowed; });
    auto answering = ResultNeighbours::IsToastShowing->Add([&] { return isToastShowing; });
    for (bool toastsFirst : {false, true}) {
        Play(LOSE);
        session->userXpChange.reset();
        allowed = 0;
        Show();
        // After six seconds the toasts have been allowed, so the level finds one showing and has
        // to wait. After three they haven't, so the level comes first and the toasts wait.
        phone.Run(toastsFirst ? 6 : 3);
        isToastShowing = toastsFirst;
        ReachLevel();
        phone.Run(2);
        // The comparison turns the flag into a number: exactly one call if the toasts came first,
        // none while the popup is up.
        EXPECT_EQ(allowed, toastsFirst);
        EXPECT_EQ(PanelManager::TopPanel() == PanelType::LevelUpPopup, !toastsFirst);
        // The end of the toast is what lets the popup open in the first case's counterpart, where
        // the level had to wait.
        isToastShowing = false;
        phone.WaitForButton("COLLECT");
        phone.Tap("COLLECT");
        phone.WaitForPanel(PanelType::ResultsScreenPanel);
        phone.Run(1);
        // Either order ends with the toasts allowed once, not again after the popup.
        EXPECT_EQ(allowed, 1);
        Leave();
    }
}

TEST_F(ResultScreen, OfTwoTapsInOneFrameOnlyTheFirstCounts) {
    using Way = Ref<Button> ResultScreenPanelBase::*;
    const std::pair<Way, const char*> ways[] = {{&ResultScreenPanelBase::homeButton, "close"},
                                                {&ResultScreenPanelBase::doneButton, "close"},
                                                {&ResultScreenPanelBase::newMatchButton, "match without ann"}};
    // Nine pairs are tried, a button with itself among them. The clicks are called directly with
    // no frame in between, so the second arrives before the screen could close, and only the first
    // one's exit may be noted.
    for (auto [first, exit] : ways)
        for (auto second : ways) {
            Play(LOSE);
            ShowWhole();
            ((*panel).*first)->onClick();
            ((*panel).*second.first)->onClick();
            phone.Run(1);
            EXPECT_THAT(flow->exits, ElementsAre(exit));
            EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
        }
}

TEST_F(ResultScreen, NoMatchStartsWhileTheScreenAfterItLoads) {
    Play(LOSE, 103);
    // Makes the event list the next screen, which takes time to load. In that gap the screen is
    // still up though its Done has been pressed.
    launchpad::EventModeSelectHooks::LastSelectedBattle = event;
    ShowWhole();
    panel->doneButton->onClick();
    // Stops the test here if the exit came at once, as the second click would then prove nothing.
    ASSERT_THAT(flow->exits, IsEmpty()) << "it has to be loaded";
    panel->newMatchButton->onClick();
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    EXPECT_THAT(flow->exits, ElementsAre("close"));
}

TEST_F(ResultScreen, AWonMissionLeadsToTheListWhereTheNextOneStands) {
    Play(WIN, 141);
    // The list opens at this event, so after mission 141 has been won it must stand at the second
    // of three.
    launchpad::EventModeSelectHooks::LastSelectedBattle = event;
    ShowWhole();
    phone.Tap("NEXT MISSION");
    phone.WaitForText("Mission 2/3");
    EXPECT_THAT(flow->exits, ElementsAre("close"));
}

TEST_F(ResultScreen, TheLastMissionLeadsOnlyHome) {
    // With 141 and 142 marked as won, winning 143 leaves no mission to go on to, so neither NEXT
    // MISSION nor REMATCH is offered.
    for (int won : {141, 142}) gameContent::StaticDataUseCase::Instance()->OnMissionWon(won);
    Play(WIN, 143);
    ShowWhole();
    EXPECT_EQ(Buttons(), "HOME");
}

TEST_F(ResultScreen, APastResultStandsAtOnce) {
    Play(LOSE);
    // Without the opponent's line the result is still open.
    lines.pop_back();
    ShowPast();
    // Far shorter than the four seconds given to an intro, since a past result has none to wait
    // for.
    phone.Run(0.3);
    EXPECT_TRUE(phone.Shows("Waiting for result..."));
    Leave();
    Play(WIN);
    ShowPast();
    ExpectNoScreenFaults("result-past");
    EXPECT_EQ(Buttons(), "CONTINUE");
    EXPECT_TRUE(phone.Shows("WINNER!") && phone.Shows("180"));
    // A past result is opened without a session, and the XP is kept in the session. The coins are
    // part of the line and are still shown.
    EXPECT_FALSE(phone.Shows("XP"));
    phone.Tap("CONTINUE");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(ResultScreen, EachRowOfTheHistoryOpensItsResultAgainAndAgain) {
    using enum PanelType;
    Page page = MakePage("History", {.order = SortingOrder::Overlay});
    for (auto [result, type] : {std::pair(WIN, ResultsScreenPanel),
                                {ASYNC_AWAITING, ResultsScreenPanel},
                                {SINGLEPLAYER_COMPLETED, SinglePlayResultScreenPanel}}) {
        Play(result);
        // The type of the line decides which panel the row opens. The other two keep what Play
        // gave them.
        if (result == SINGLEPLAYER_COMPLETED) lines[0].PvpSessionType = PvPSessionType::SINGLE_PLAY;
        auto entry = std::make_shared<profile::UserMatchHistoryResponse>();
        entry->GameSessionId = Fill("app_102_{0}-1", session->gameData->gameID);
        entry->UserSummaries = lines;
        auto row = profile::MakeHistoryRow(page.body, entry);
        // The second time uses the same row, which must have become pressable again after the
        // result was left.
        for (int time = 0; time < 2; ++time) {
            phone.Run(0.1);
            Ref<Button> button = row->Get<Button>();
            ASSERT_TRUE(button->interactable);
            button->onClick();
            phone.WaitForPanel(type);
            EXPECT_EQ(Buttons(), "CONTINUE");
            Leave();
            EXPECT_EQ(PanelManager::TopPanel(), LaunchpadPanel);
        }
    }
}

TEST_F(ResultScreen, TheNewMatchGoesWhenTheEventEndsAndItsWatchWithTheScreen) {
    for (bool stays : {true, false}) {
        Play(WIN, 108);
        auto& schedule = event->repetitions.at(0).repetitionKeyValueMap;
        // Begun ten seconds ago and lasting twenty, the event has ten left. The intro uses four
        // and the next eight pass the end. This has to be set before the screen opens and reads
        // it.
        schedule.start = ToText(TimeUtility::GetServerTime() - 10);
        schedule.duration = "20";
        ShowWhole();
        EXPECT_EQ(Buttons(), "CONTINUE, NEW MATCH");
        if (!stays) Leave();
        phone.Run(8);
        // Once the screen has been left, the end of the event must not bring a button back.
        EXPECT_EQ(Buttons(), stays ? "CONTINUE, (NEW MATCH)" : "");
        if (stays) Leave();
    }
}

TEST_F(ResultScreen, ALostMissionMovesItsBalanceLabelOnce) {
    Play(LOSE);
    ShowWhole();
    float rest = panel->insufficientBalanceUI->GetRect().anchoredPosition.x;
    session->IsStoryMode = true;
    // Returning twice must not add up: the label ends 170 to the left of its place, not 340.
    panel->OnReturn(PanelType::None);
    panel->OnReturn(PanelType::None);
    EXPECT_EQ(panel->insufficientBalanceUI->GetRect().anchoredPosition.x, rest - 170);
}

TEST_F(ResultScreen, CompletedChallengesMarkTheHomeButton) {
    // Only a progress of 1 counts as completed, so 0.9 adds nothing. Two completed ones read "2+",
    // one reads "1", and with none the icon is hidden, which the check below takes for an empty
    // text.
    for (auto [progress, text] : {std::pair(std::vector{1.0f, 1.0f}, "2+"), {{1, 0.9f}, "1"}, {{0.9f}, ""}}) {
        auto answer = ResultNeighbours::MostProgressedChallenges->Add([&](int) { return progress; });
        Play(LOSE);
        Show();
        EXPECT_EQ(panel->challengeNotificationIcon->ActiveInHierarchy() ? panel->challengeNotificationText->text : "",
                  text);
        Leave();
    }
}

TEST_F(ResultScreen, OnlyAScoreAboveTheOldBestIsANewOne) {
    ReaderWriter::SetInt("current_season_highscore", 7);
    // The season's best is 7. An old best of 6 is beaten, while an equal 7 is not, so the
    // comparison has to be strict.
    for (int oldBest : {6, 7}) {
        ReaderWriter::SetInt("old_season_highscore", oldBest);
        Play(SINGLEPLAYER_COMPLETED, 106);
        lines.pop_back();
        ShowWhole(PanelType::SinglePlayResultScreenPanel);
        EXPECT_EQ(phone.Shows("NEW HIGH SCORE"), oldBest == 6);
        EXPECT_EQ(phone.Shows("Your season HIGH SCORE: 7"), oldBest == 7);
        ExpectNoScreenFaults(Fill("result-alone-{0}", oldBest));
        Leave();
    }
}

TEST_F(ResultScreen, ATournamentShowsRankAndEntriesAndALiveOpponent) {
    for (bool isLive : {true, false}) {
        EnterCup();
        event->isSyncTournamentModeEnabled = isLive;
        standings->PlayerResultDataList[0].UnderlyingGameStatsList = {{"WIN"}, {"TIE"}};
        // The two parts are added up for display: 4 and one half make the "4.50" looked for below.
        standings->PlayerResultDataList[0].RealReward = {0, {{4, "QEL"}}, {{Decimal(1) / 2, "QEL"}}};
        ShowWhole(PanelType::TournamentResultsPanel);
        for (const char* text : {"22nd", "200", "Best score: 340", "RE-ENTRIES LEFT: 1", "4.50"})
            EXPECT_TRUE(phone.Shows(text)) << text;
        // The index moves to 2 once the entries have been fetched. It stays 0 in the tests where
        // the answer fails or comes too late.
        EXPECT_EQ(event->entryFeeIndex, 2);
        EXPECT_EQ(phone.Shows("VICTORY"), isLive);
        EXPECT_EQ(panel->resultPlayerCards[1]->isPlayerWinner, isLive);
        EXPECT_FALSE(phone.App().Logged("nobody answers"));
        ExpectNoScreenFaults(isLive ? "result-cup-live" : "result-cup");
        phone.Tap("CONTINUE");
        phone.Run(0.5);
        EXPECT_THAT(flow->exits, ElementsAre("close"));
    }
}

TEST_F(ResultScreen, ATournamentWhoseEntriesCannotBeFetchedCanBeLeft) {
    EnterCup();
    // Replaces the answer that EnterCup has set up, so it has to come after that call.
    phone.Web().On("GET", "entryResultData", {.status = 500});
    ShowWhole(PanelType::TournamentResultsPanel);
    EXPECT_EQ(event->entryFeeIndex, 0);
    ExpectNoScreenFaults("result-cup-failed");
    Leave();
    EXPECT_THAT(flow->exits, ElementsAre("close"));
}

TEST_F(ResultScreen, ItsOpeningAndItsNewMatchAreReported) {
    using enum PanelType;
    const struct {
        PanelType type;
        std::function<void()> play;
        std::vector<std::string> starts;
    } cases[] = {
        {ResultsScreenPanel,
         [&] { Play(WIN); },
         {"nft_gameplay str_field0=pvp_game_end", "pvp_battle str_field0=popup str_field1=battle_info",
          "pvp_result str_field0=view_open str_field1=won", "darize_in_game_metrics str_field0=pvp_game_end",
          "pvp_result str_field0=click str_field1=match_other"}},
        {ResultsScreenPanel,
         [&] { Play(INTERNET_DISCONNECTED), lines[0].FinalScore.reset(); },
         {"nft_gameplay", "pvp_battle", "pvp_result str_field0=view_open str_field1=pending .*=match_abandoned",
          "pvp_result str_field0=click"}},
        {SinglePlayResultScreenPanel,
         [&] { Play(SINGLEPLAYER_COMPLETED, 106), lines.pop_back(); },
         {"pvp_battle", "pvp_result str_field0=view_open str_field1=game_over", "nft_gameplay",
          "pvp_result str_field0=click str_field1=match_other"}},
        {TournamentResultsPanel,
         [&] { EnterCup(); },
         {"nft_gameplay str_field0=tournament_game_end", "tournament_result str_field0=view_open str_field1=pending",
          "tournament_result str_field0=click str_field1=new_match .*str_field3=pending"}},
    };
    auto analytics = bi::FakeStrellBi::Use();
    for (const auto& one : cases) {
        one.play();
        // Only what is sent from the opening on is compared, not what the preparation has caused.
        analytics->events.clear();
        ShowWhole(one.type);
        phone.Tap("NEW MATCH");
        std::vector<std::string> sent = analytics->Sent();
        // These lines may stand between the others and would shift the positions compared below.
        std::erase_if(sent, [](const std::string& line) { return line.starts_with("sr_web_pixel"); });
        // Has to stop the test when it fails, because the loop reads that many lines. More may
        // follow the expected ones, and each is matched only from its start.
        ASSERT_THAT(sent, testing::SizeIs(testing::Ge(one.starts.size())));
        for (size_t i = 0; i < one.starts.size(); ++i)
            EXPECT_THAT(sent[i], testing::ContainsRegex("^" + one.starts[i]));
        phone.Run(1);
    }
}

TEST_F(ResultScreen, EntriesThatComeAfterThePlayerHasLeftChangeNothing) {
    EnterCup();
    // Holds the answer back before the screen asks for it, so that it arrives when the screen is
    // gone. A late answer would show in the entry index or in the name on the first card.
    phone.Web().Hold();
    Show(PanelType::TournamentResultsPanel);
    Leave();
    phone.Web().Release();
    phone.Run(1);
    EXPECT_EQ(event->entryFeeIndex, 0);
    EXPECT_THAT(panel->resultPlayerCards[0]->userName->text, IsEmpty());
}

}
}

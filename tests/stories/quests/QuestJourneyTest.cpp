/*
 * Follows quests from progress to payment: matches are noted on the server or played on the court,
 * the quest screen shows what they brought, and a claim is paid once even if its answer is late or
 * lost. QuestJourney can plan the season's times, which has to happen before the launch, while
 * FinishedQuest starts on the open screen with a quest ready to be claimed. Time passes either by
 * running the phone or by moving the clocks of app and server together while the app is paused.
 */
#include "engine/stream/StreamFrame.h"
#include "game/backend/seasons/Seasons.h"
#include "game/battle/bi/BattleBiData.h"
#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/match/bullseye/BullseyeGoals.h"
#include "game/match/scene/SeasonHighscore.h"
#include "game/messaging/LSMessageService.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/stories/quests/QuestScreen.h"

using namespace challenges;
using namespace engine;

namespace {

int64_t Coins() { return wallet_and_xp::Wallet::Instance()->virtualWalletsData["COINS"].Amount; }

class QuestJourney : public QuestScreen {
protected:
    QuestJourney() : QuestScreen(TestPhone::Wire::Memory) {}

    /// The first season's first day ends so many seconds from now.
    void PlanSeason(int dayEndsIn, int days, int collectionSeconds) {
        phone.Server()([&](backend::Backend& backend) {
            Json plan = backend::Backend::ReadContent("backend/Seasons.json");
            Json season = plan["season"];
            season.Set("duration", days * 86400).Set("rewardsCollectionBuffer", collectionSeconds);
            // A season day has 86400 seconds, so the start is put back by a day less the time that
            // is left. With dayEndsIn at 30 the season began 86370 seconds ago, and its first day
            // ends in 30.
            backend.Get<backend::Seasons>().Replace(
                plan.Set("firstStart", backend::NowInSeconds() + dayEndsIn - 86400).Set("season", season));
        });
    }
    // Notes the wins straight on the server, under the match ids "0", "1" and so on; a second call
    // would start at "0" again. The half second at the end gives the app time to hear of them.
    void WinWithoutPlaying(int matches) {
        std::string userId = Record().userId;
        phone.Server()([&](backend::Backend& backend) {
            for (int match = 0; match < matches; ++match)
                backend.Get<backend::Seasons>().NoteMatch(userId, ToText(match), 101, {backend::MatchOutcome::Won, 5});
        });
        phone.Run(0.5);
    }
};

TEST_F(QuestJourney, TheOpenScreenTurnsToTheQuestsOfANewDay) {
    // Thirty seconds leave room to launch, win and look at the first day's quests before the day
    // turns under the open screen.
    PlanSeason(30, 5, 60);
    LaunchAsRegular(phone);
    WinWithoutPlaying(1);
    OpenTab("Daily");
    EXPECT_TRUE(CardOf("Winner of the Day")->GetCollectRewardStatus());
    phone.WaitForText("Court Time");
    phone.Run(1.2);
    EXPECT_THAT(ShownQuests(), testing::ElementsAre("Court Time", "Among Friends", "Back to Back"));
    // The new day has just begun, so between 23 and 24 hours are left and the text goes on with a
    // 2.
    EXPECT_THAT(Page().QuestSectionList[0]->questTimer->timerText->text, testing::StartsWith("Ends in 2"));
    EXPECT_FALSE(phone.Shows("1")) << "yesterday's badge";
    ExpectNoScreenFaults("quests-new-day");
    OpenTab("Season");
    EXPECT_EQ(CardOf("Familiar Face")->pointsLabel->text, "2/3") << "the days on which he has played";
}

TEST_F(QuestJourney, TheScreenThatWasOpenOvernightShowsTheNewDaysProgress) {
    LaunchAsRegular(phone);
    OpenTab("Daily");
    phone.App().Pause(true);
    // Phone and server move by the same day, in date and in running time alike: 24 * 3600 is 86400
    // seconds.
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()}) {
        app->clock.utc += std::chrono::hours(24);
        app->clock.realTime += 24 * 3600;
    }
    // Noted while the app is still paused, so the win counts for a day whose quests the app has
    // not shown yet.
    WinWithoutPlaying(1);
    phone.App().Pause(false);
    phone.Run(2);
    EXPECT_TRUE(CardOf(ShownQuests().at(0))->GetCollectRewardStatus()) << testing::PrintToString(ShownQuests());
}

TEST_F(QuestJourney, AQuestThatIsDoneWhileTheChannelIsLostCanBeClaimedWhenItIsBack) {
    LaunchAsRegular(phone);
    phone.SetOffline(true);
    // Ten seconds longer than a lost stream can be resumed, so the app has to connect afresh and
    // cannot learn of the win from the old stream.
    phone.Run(StreamResumeSeconds + 10);
    WinWithoutPlaying(1);
    phone.SetOffline(false);
    phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); });
    OpenTab("Daily");
    EXPECT_TRUE(CardOf("Winner of the Day")->GetCollectRewardStatus());
}

TEST_F(QuestJourney, WhatWasEarnedIsClaimedAfterTheSeasonsEndUntilTheScreenCloses) {
    // A season of one day that ends in 20 seconds, with 25 more for collecting. All three claims
    // below have to fit into those 25.
    PlanSeason(20, 1, 25);
    LaunchAsRegular(phone);
    // Enough for three of the four levels, which can then be claimed one after the other.
    WinWithoutPlaying(25);
    OpenTab("Season");
    phone.WaitForText("The season is over");
    phone.Run(1.2);
    ExpectNoScreenFaults("quests-collection");
    int64_t coins = Coins();
    for (const char* level : {"1/4", "2/4", "3/4"}) {
        // Looked up again in each round, as the claim before has moved the quest to its next
        // level. The card is scrolled into view so that the tap can reach its button.
        Card card = CardOf("Season Champion");
        EXPECT_EQ(card->levelLabel->text, level);
        Page().ScrollQuests(card->cardIndexInUI);
        phone.Run(1);
        TapOn(card->collectButton);
        phone.Tap("Collect");
        phone.Run(2.5);
    }
    ExpectNoScreenFaults("quests-collected");
    EXPECT_THAT(ShownQuests(), testing::Not(testing::Contains("Season Champion")));
    // The three claims are worth 350 coins together.
    EXPECT_EQ(Coins(), coins + 100 + 250);
    // Nobody presses back here: the screen has to close by itself when the time for collecting is
    // over.
    phone.WaitForButton("Contests");
    phone.Run(3);
    ExpectNoScreenFaults("quests-between-seasons");
}

/// "Step on Court" can be claimed, and the quests are open.
class FinishedQuest : public QuestScreen {
protected:
    FinishedQuest() {
        LaunchAsRegular(phone);
        std::string userId = Record().userId;
        // A lost match will do, since this quest asks for playing and not for winning.
        phone.Server()([&](backend::Backend& backend) {
            backend.Get<backend::Seasons>().NoteMatch(userId, "lost", 101, {backend::MatchOutcome::Lost, 0});
        });
        // Asks for a fresh state before the screen opens, so that it shows the match that was
        // noted on the server.
        UserChallengeUseCase::Instance()->RequiresChallengeRefresh = true;
        Open();
        phone.Run(1.2);
    }
    void Claim() { TapOn(CardOf("Step on Court")->collectButton); }
};

TEST_F(FinishedQuest, AClaimWhoseAnswerIsLostIsNotPaidAgain) {
    int claims = 0;
    // Both claims reach the server, but the first answer is replaced by a 504. The reward is thus
    // booked while the app still offers it, and the second tap must settle the card without paying
    // again.
    phone.Web().On("POST", "/redeemRewards", [&](const WebRequest& request) {
        WebResponse answer = phone.PassOn(request);
        return claims++ == 0 ? WebResponse{.status = 504} : answer;
    });
    for (int tap = 0; tap < 2; ++tap) Claim(), phone.Run(1);
    ExpectNoScreenFaults("quests-claimed-already");
    EXPECT_EQ(claims, 2);
    EXPECT_TRUE(CardOf("Step on Court")->allMilestoneCompleted);
    // He had 4 points and the quest brings 30; paid twice it would be 64.
    EXPECT_EQ(Seasons().GetCurrentCpPoints(), 4 + 30);
}

TEST_F(FinishedQuest, ASlowClaimIsNotOfferedAgainToWhoeverLeavesAndComesBack) {
    phone.Web().Hold();
    Claim();
    phone.Run(1);
    phone.PressBack();
    phone.Run(2);
    Open();
    phone.Run(1.2);
    // The first request is still held at this tap. The single call counted below shows that the
    // reopened screen remembers the claim under way.
    Claim();
    phone.Web().Release();
    phone.Run(2);
    EXPECT_EQ(phone.CountCalls("/redeemRewards"), 1u);
    EXPECT_TRUE(CardOf("Step on Court")->allMilestoneCompleted);
}

TEST_F(FinishedQuest, WhoLeavesDuringASlowClaimSeesItsRewardInTheLobby) {
    phone.Web().Hold();
    Claim();
    phone.PressBack();
    phone.WaitForButton("Contests");
    phone.Web().Release();
    // The held answer arrives when the quest screen is gone, so the reward of 50 coins has to come
    // up over the lobby.
    phone.WaitForText("50");
    phone.Tap("Collect");
}

TEST_F(QuestJourney, AQuestIsFinishedByPlayingAndPaysOnce) {
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    Open();
    EXPECT_EQ(CardOf("Step on Court")->pointsLabel->text, "0/1");
    TapOn(CardOf("Step on Court")->goButton);
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    // Back from the event selection must lead to the quests from which he came, and Go must work a
    // second time.
    phone.PressBack();
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Quests);
    TapOn(CardOf("Step on Court")->goButton);
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Run(1);
    phone.Tap("PLAY");
    WaitForCourt(phone);
    PlayBadly();
    phone.WaitFor("the result", [] { return ButtonReading("HOME") != nullptr; }, 300);
    phone.Tap("HOME");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Tap("‹");

    Open();
    phone.Run(1.2);
    ExpectNoScreenFaults("quests-after-a-match");
    int64_t coins = Coins();
    int points = Seasons().GetCurrentCpPoints();
    Vec2 claim = MiddleOf(CardOf("Step on Court")->collectButton);
    // The fingers lie 20 apart on one button, and the two taps may lead to a single request.
    phone.TapWithTwoFingers(claim, claim + Vec2(20, 0));
    phone.WaitForButton("Collect");
    ExpectNoScreenFaults("quests-reward");
    phone.Tap("Collect");
    phone.Run(4);
    EXPECT_EQ(phone.CountCalls("/redeemRewards"), 1u);
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(CardOf("Step on Court")->pointsLabel->text, "ALL MILESTONES COMPLETE");

    phone.PressBack();
    phone.WaitForButton("Contests");
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Playground);
    phone.Run(2);
    ExpectNoScreenFaults("quests-home");
    std::string bar = FindAll<QuestSeasonProgressBar>().at(0)->challengePointsLabel->text;
    // With 4 points before the claim the label would have to start with "34/".
    EXPECT_THAT(bar, testing::StartsWith(ToText(points + 30) + "/"));

    phone.Restart();
    phone.WaitForButton("Quests");
    // After the restart the finished quest and the coins cannot come from what the app had in
    // memory. The link must open the quest screen by itself.
    launchpad::DeeplinkManager::Instance()->HandleDeeplink({"/Quests/KickOffQuest", {}, "test"});
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    EXPECT_TRUE(CardOf("Step on Court")->allMilestoneCompleted);
    EXPECT_EQ(Coins(), coins + 50);
    phone.Tap("‹");
    phone.WaitForButton("Contests");
}

TEST_F(QuestScreen, AMatchKnowsItsSeasonQuestAndThePointsThatItBrought) {
    LaunchWithEmptySeason();
    AddQuest("Another", 1).challengeKey = gameContent::ChallengeKey{.tournamentNameId = "105"};
    AddQuest("Sharp Eye", 3).challengeKey = gameContent::ChallengeKey{.tournamentNameId = "106"};
    auto event = match::BullseyeGoals::CurrentEvent->Add([] { return 106; });
    // These are the three of "Sharp Eye", whose key is that of the current event 106. If the quest
    // for 105 were counted too, there would be four.
    EXPECT_EQ(match::BullseyeGoals::Current().size(), 3u);

    // The points that a match brought are the new total less the old one: 14 - 4 = 10.
    UserChallengeUseCase::Instance()->SetChallengePointsData({.CpPoints = 14, .OldCpPoints = 4});
    EXPECT_EQ(battle::BattleBiData::GetSeasonPoints(), 10);
    EXPECT_EQ((*match::SeasonHighscore::SeasonStart)(), Season().nextStartAt);
}

}

/*
 * Drives the coordinator of the running season through what changes it, mainly season data given
 * to Load, the player's record given to Push, and simulated time, and reads back days, points,
 * milestones, open rewards, badges and analytics. Season data and record arrive separately and in
 * either order, and many results depend on both. Season starts are given as seconds from now, so a
 * negative one lies in the past. Quest progress is written as name, progress and redeemed level.
 */
#include "game/authentication/UserService.h"
#include "game/bi/FakeStrellBi.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "tests/game/challenges/RunningSeason.h"

namespace challenges {
namespace {

using namespace testing;

class Coordinator : public RunningSeason {
protected:
    static std::string Names(const QuestProgressList& quests) {
        std::string names;
        for (const auto& quest : quests) names += quest.challengeName.Str();
        return names;
    }
    /// What the server answers to a claim of the first level of "a".
    void ClaimWith(const char* answer) {
        app.web.On("POST", "*/redeemRewards*", {.status = 200, .body = answer});
        Flow().ClaimedReward("a", 1, 0, QuestTab::SeasonalQuest, 0, "", nullptr);
        app.Run(0.1);
    }
    void ServeRecord(const char* record) {
        app.web.On("POST", "*/updateChallengeEvent*", {.status = 200, .body = record});
    }
};

TEST_F(Coordinator, ASeasonIsActiveInsideItsWindowAndNextWithinTwoDays) {
    struct Case {
        int startsIn, preSeason;
        bool isActive, isNext;
    };
    // Both ends are exact. A pre-season of 60 seconds isn't open yet when the start is 60 seconds
    // off; one of 61 is. At the other end a season of seven days stays active for 600 seconds
    // more, and at the 600th it is over. The next season counts up to two days ahead, that last
    // second included.
    for (auto [startsIn, preSeason, isActive, isNext] : {Case{60, 60, false, false},
                                                         {60, 61, true, false},
                                                         {2 * Day, 0, false, true},
                                                         {2 * Day + 1, 0, false, false},
                                                         {-7 * Day - 599, 0, true, false},
                                                         {-7 * Day - 600, 0, false, false}}) {
        SCOPED_TRACE(startsIn);
        Load({});
        Season one = SeasonNamed("One", startsIn);
        one->preSeasonDuration = preSeason;
        Load({one});
        EXPECT_EQ(Flow().GetCurrentActiveChallengeData() == one, isActive);
        EXPECT_EQ(Flow().nextChallengeData == one, isNext);
    }
}

TEST_F(Coordinator, TheDailyListsRepeatButThePlayersDaysDoNot) {
    // One second is missing to six full days, so the player is on day 5 counted from 0, with one
    // second of it left. The three daily lists repeat, and 5 mod 3 gives list 2. The record counts
    // by the player's day, so an entry at index 2 is old and one at index 5 is due.
    Load({SeasonNamed("Spring", -6 * Day + 1)});
    UserChallengesResponseData record;
    record.dailyChallengeList.resize(6);
    record.dailyChallengeList[2] = {At("day2", 10)};
    Push(record);
    EXPECT_EQ(std::tuple(Flow().GetCurrentDay(), Flow().GetCurrentChallengeDay()), std::tuple(2, 5));
    EXPECT_EQ(Flow().GetDailyChallengeRemainingTime(), 1);
    EXPECT_FALSE(Flow().IsDailyRewardAvailable()) << "that was three days ago";

    record.dailyChallengeList[5] = {At("day2", 10)};
    Push(record);
    EXPECT_TRUE(Flow().IsDailyRewardAvailable());
}

TEST_F(Coordinator, OneSeasonFollowsAnotherWithItsOwnMilestonesAndRecord) {
    // Winter has two seconds left of its 600 after the end, and Summer starts in six and lasts
    // three. At 4 seconds neither runs, at 6.5 Summer does, and at 11.6 it is over too. Winter's
    // 900 points mustn't carry over.
    Season ending = SeasonNamed("Winter", -7 * Day - 598), coming = SeasonNamed("Summer", 6);
    coming->rewardsDashboard.resize(4);
    coming->duration = 3, coming->rewardsCollectionBuffer = 0;
    Load({ending, coming});
    Push({.seasonChallengeName = "Winter", .totalCp = 900});
    ServeRecord(R"({"seasonChallengeName": "Summer"})");

    app.Run(4);
    EXPECT_EQ(Flow().GetSeasonRemainingTime(), 0);
    EXPECT_EQ(Flow().GetSeasonTitle(), "Season Ended");
    app.Run(2.5);
    EXPECT_GT(Flow().GetSeasonRemainingTime(), 0);
    app.Run(0.1);
    EXPECT_EQ(std::tuple(Flow().GetSeasonTitle(), Flow().GetMaxMileStones(), Flow().GetCurrentCpPoints()),
              std::tuple("Summer", 2, 0));

    app.Run(5);
    EXPECT_EQ(Flow().GetSeasonRemainingTime(), 0) << "it doesn't come back";
}

TEST_F(Coordinator, ComingBackToTheAppFetchesOnlyForAnotherSeason) {
    std::vector<bool> heard;
    Subscription listening = Flow().onNewChallenge->Add([&](bool available) { heard.push_back(available); });
    ServeRecord("{}");
    // The season already loaded causes no fetch and no call, another one causes one of both, and
    // an empty list is announced as false while the title stays that of Summer.
    for (auto seasons : {gameContent::SeasonList{season}, {SeasonNamed("Summer", -5)}, {}}) {
        gameContent::StaticDataUseCase::Instance()->ChallengeEvents = seasons;
        (*DeviceBackManager::OnApplicationPauseEvent)(false);
        app.Run(0.1);
    }
    EXPECT_THAT(heard, ElementsAre(true, false));
    EXPECT_EQ(app.web.requests.size(), 1u);
    EXPECT_EQ(Flow().GetSeasonTitle(), "Summer");
}

TEST_F(Coordinator, PointsTellTheCurrentAndTheNextMilestone) {
    // Milestones lie 100 points apart here: 250 points have passed 2 and head for 3. At 1000 the
    // tenth is both current and next, flagged as the last.
    for (auto [points, current, next] : {std::tuple(0, 0, 1), {250, 2, 3}, {1000, 10, 10}}) {
        Push({.totalCp = points});
        Load({season}); // also when the record comes first
        EXPECT_EQ(Flow().CurrentMilestoneData.value_or(gameContent::MilestoneData()).milestone, current);
        EXPECT_EQ(Flow().LockedNextMilestoneData->milestone, next);
        EXPECT_EQ(Flow().LockedNextMilestoneData->IsLastMilestone, points == 1000);
    }
    (*authentication::UserService::OnUserChanged)("43");
    EXPECT_EQ(std::tuple(Flow().GetCurrentCpPoints(), Flow().LockedNextMilestoneData->milestone), std::tuple(0, 1));
}

TEST_F(Coordinator, WhatWaitsToBeClaimedDependsOnThePass) {
    season->seasonChallengeList[0].challengeType = "PREMIUM";
    // day0 and a are finished and unclaimed while b's level is redeemed, which makes 2; 200 points
    // open two milestones. Once the flag is set, premium quest a waits for the pass. With the pass
    // it counts again and both milestones have a premium reward too, which makes 4.
    UserChallengesResponseData record{
        .dailyChallengeList = {{At("day0", 10)}}, .seasonChallengeList = {At("a", 10), At("b", 10, 1)}, .totalCp = 200};
    auto waiting = [] { return std::pair(Flow().GetUnClaimRewardCount(), Flow().GetUnclaimedMilestoneRewardsCount()); };
    Push(record);
    EXPECT_EQ(waiting(), std::pair(2, 2));
    ReaderWriter::SetBool(Flow().USER_CLAIM_PREMIUM_QUEST, true);
    EXPECT_EQ(waiting(), std::pair(1, 2));
    Flow().SetBattlePassPurchaseStatus(true);
    EXPECT_EQ(waiting(), std::pair(2, 4));

    // The first list holds claimed free rewards, the second premium ones. Free 1 and premium 2
    // remain, and the latter is the one offered.
    Flow().SetClaimedMilestoneData(ClaimedMilestoneData{{2}, {1}});
    Flow().SetNextUnlockingMilestone();
    EXPECT_EQ(waiting(), std::pair(2, 2));
    EXPECT_EQ(std::pair(Flow().UnclaimedMilestoneData->milestone, Flow().UnclaimedMilestoneData->IsPremium()),
              std::pair(2, true));
}

TEST_F(Coordinator, AClaimAddsItsPointsOnceEvenWhenAPushIsAheadOfIt) {
    const char* answer = R"({"redeemedChallengeLevel": 1, "currentChallengePoints": 215,
                             "rewardDtoList": [{"dailyRewardType": "CPPoints", "Amount": 25.5}]})";
    // From 190 the claim adds 25.5 and the result is 215; when a push has already brought 215, the
    // points aren't added again.
    for (int before : {190, 215}) {
        Push({.seasonChallengeList = {At("a", 10)}, .totalCp = before});
        ClaimWith(answer);
        EXPECT_EQ(Flow().GetCurrentCpPoints(), 215);
        EXPECT_EQ(Flow().currentUserChallengeData->lastCompletedMilestone, 4);
        EXPECT_FALSE(Flow().IsSeasonRewardAvailable());
    }
    EXPECT_THAT(app.web.requests.back().body, HasSubstr("Spring"));

    int failures = 0;
    Flow().ClaimedReward("a", 1, 0, QuestTab::KickOffQuest, 0, "", [&](const auto& result) { failures += !result; });
    // The callback has run by the time ClaimedReward returns, since no time passes in between.
    EXPECT_EQ(failures, 1) << "there is no kick-off";
}

TEST_F(Coordinator, TheMostAdvancedQuestsComeLastAndOnlyWhatMovedIsNews) {
    Push({.seasonChallengeList = {At("a", 9), At("b", 5), At("c", 7), At("d", 20, 2)}});
    // d, with two levels redeemed, is left out although its 20 is the highest; of the rest a and c
    // are furthest, listed in rising order.
    EXPECT_EQ(Names(Flow().GetMostProgressedChallenges(2, false)), "ca");

    Push({.seasonChallengeList = {At("a", 11), At("b", 5), At("c", 8)}});
    EXPECT_EQ(Names(Flow().GetMostProgressedChallenges(5, true)), "ca");
    // Makes the present progress the base for comparison: c, still at 8, stops being news.
    Flow().updateUserChallengeCacheData();
    Push({.dailyChallengeList = {{At("day0", 1)}}, .seasonChallengeList = {At("a", 12), At("b", 5), At("c", 8)}});
    EXPECT_EQ(Names(Flow().GetMostProgressedChallenges(5, true)), "day0") << "a's reward still waits";
}

TEST_F(Coordinator, TheLobbysCardTellsTheMostUrgentThing) {
    auto card = [] { return Flow().GetChallengeCardTypeAsString(true); };
    Push({.seasonChallengeList = {At("a", 10)}});
    EXPECT_EQ(card(), "new_season");
    Flow().MarkQuestsSeen();
    EXPECT_EQ(card(), "claim_reward");
    Push({.seasonChallengeList = {At("a", 1), At("b", 1), At("c", 1)}});
    EXPECT_EQ(card(), "cycle_in_progress_challenges");
    EXPECT_EQ(Flow().GetChallengeCardTypeBiEvent(card()), "season_coming_soon");
    Push({.seasonChallengeList = {At("a", 1), At("b", 1)}});
    EXPECT_EQ(Flow().GetChallengeCardTypeBiEvent(Flow().GetChallengeCardTypeAsString(false)), "season_in_progress");

    season->nextStartAt -= 6 * Day + Day / 2;
    season->dailyChallengeList.push_back({});
    EXPECT_EQ(card(), "new_challenge");
    Flow().MarkQuestsSeen();
    Push({.lastRedeemedMilestone = 20, .seasonChallengeList = {At("a", 20, 2)}});
    EXPECT_EQ(card(), "season_complete");
}

TEST_F(Coordinator, ANewQuestOrDayRaisesTheBadgeOnce) {
    int badges = 0;
    Subscription listening =
        launchpad::NewNotificationHandler::OnNotificationReceived->Add([&](auto&&...) { ++badges; });
    // The quest starts in three seconds, so the badge during the five-second run comes without a
    // further call to CheckQuestNotification. Before that, neither a locked quest list nor the
    // unstarted quest raises one.
    season->seasonChallengeList[3].startAt = TimeUtility::GetServerTime() + 3;
    Push({.seasonQuestUnlockLevel = 5});
    Flow().CheckQuestNotification();
    EXPECT_EQ(badges, 0);

    Push({});
    Flow().SetActiveSeasonChallengeData();
    Flow().CheckQuestNotification(), Flow().CheckQuestNotification();
    EXPECT_EQ(badges, 0);
    app.Run(5);
    EXPECT_EQ(badges, 1);
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::NEW_CHALLENGE_ADDED));

    season->nextStartAt -= Day;
    Flow().CheckQuestNotification(), Flow().CheckQuestNotification();
    EXPECT_EQ(badges, 2);
}

TEST_F(Coordinator, AnalyticsTellTheSeasonAndMarkWhatIsMissing) {
    Push({.lastRedeemedMilestone = 2, .seasonId = "7", .totalCp = 250});
    auto analytics = FakeStrellBi::Use();
    // Checks fields by substring, so other fields of the event stay open and a number matches by
    // its beginning too.
    auto has = [](auto... parts) { return AllOf(HasSubstr(parts)...); };
    gameContent::RewardsList points{.dailyRewardType = gameContent::RewardType::CPPoints};
    ChallengeBi().SendQuestViewOpenBi();
    ChallengeBi().SendQuestViewGoneBi();
    ChallengeBi().SendChallengeClaimBi(QuestTab::MilestoneQuest, nullptr, &points);
    Load({});
    ChallengeBi().SendClaimRewardBi(QuestTab::DailyQuest, QuestNamed("a"), {});
    // Four calls are made but exactly three events are expected; -1 marks a value that is missing.
    EXPECT_THAT(analytics->Sent(), ElementsAre(has("str_field2=season_started", "str_field4=launchpad_view",
                                                   "int_field2=3", "int_field3=10", "int_field4=4"),
                                               has("view_gone", "int_field0=250", "int_field2=2"),
                                               has("str_field1=cppoints", "str_field2=daily", "str_field8=-1",
                                                   "str_field13=7", "str_field15=-1", "str_field22=-1")));
}

}
}

#include "game/backend/seasons/Seasons.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/ui/panel/PanelType.h"
#include "tests/support/PlayEvent.h"

using namespace challenges;

namespace {

ChallengeFlowCoordinator& Flow() { return *ChallengeFlowCoordinator::Instance(); }

}

TEST(Season, AMatchBringsPointsAndToastsAndItsQuestCanBeClaimed) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    phone.WaitForText("Season 1: Opening Serve");
    ExpectNoScreenFaults("season-home");
    phone.Tap("News");
    phone.WaitForPanel(PanelType::SeasonNotificationPanel);
    ExpectNoScreenFaults("season-news");
    phone.PressBack();
    phone.Tap("Events");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    ExpectNoScreenFaults("season-events");
    phone.PressBack();

    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    EXPECT_EQ(Flow().GetCurrentCpPoints(), 4);
    phone.WaitForText("COMPLETE");
    ExpectNoScreenFaults("season-result");
    EXPECT_TRUE(phone.Shows("Play a match"));
    LeaveResult(phone);
    phone.WaitForText("DAILY QUEST");
    phone.Run(4);
    SavePictureIfAsked("season-home-toast");

    EXPECT_EQ(Flow().GetUnClaimRewardCount(), 1);
    Flow().ClaimedReward("step_on_court", 1, 0, QuestTab::KickOffQuest, 0, "", nullptr);
    phone.WaitFor("the claim", [] { return Flow().GetUnClaimRewardCount() == 0; });
    phone.Restart();
    phone.WaitForButton("Events");
    EXPECT_EQ(std::pair(Flow().GetCurrentCpPoints(), Flow().GetUnClaimRewardCount()), std::pair(4 + 30, 0));
}

TEST(Season, TheBannerLeadsFromOneSeasonToTheNext) {
    TestPhone phone;
    phone.Server()([](backend::Backend& backend) {
        Json plan = backend::Backend::ReadContent("backend/Seasons.json");
        Json season = plan["season"];
        season.Set("duration", 1030).Set("rewardsCollectionBuffer", 5).Set("extraTimeBeforeStart", 5);
        backend.Get<backend::Seasons>().Replace(
            plan.Set("firstStart", backend::NowInSeconds() - 1000).Set("period", 1040).Set("season", season));
    });
    LaunchAsRegular(phone);
    phone.WaitForText("Season 1: Opening Serve");
    phone.WaitForText("Collect your rewards");
    ExpectNoScreenFaults("season-collecting");
    phone.WaitForText("Season 2: Clay Days");
    phone.WaitFor("its record",
                  [] { return Flow().currentUserChallengeData->seasonChallengeName == "Season 2: Clay Days"; });
    EXPECT_GT(Flow().GetSeasonRemainingTime(), 0);
    ExpectNoScreenFaults("season-next");
}

TEST(Season, TheNextOneComesAlsoInAnAppThatWasStartedDaysBefore) {
    constexpr int Duration = 4 * 86400;
    TestPhone phone;
    phone.Server()([](backend::Backend& backend) {
        Json plan = backend::Backend::ReadContent("backend/Seasons.json");
        Json season = plan["season"];
        season.Set("duration", Duration).Set("rewardsCollectionBuffer", 5).Set("extraTimeBeforeStart", 5);
        backend.Get<backend::Seasons>().Replace(
            plan.Set("firstStart", backend::NowInSeconds() - 1000).Set("period", Duration + 10).Set("season", season));
    });
    LaunchAsRegular(phone);
    phone.WaitForText("Season 1: Opening Serve");
    phone.App().Pause(true);
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()})
        app->clock.utc += std::chrono::seconds(Duration - 1030);
    phone.App().Pause(false);
    phone.WaitForText("Collect your rewards");
    phone.WaitForText("Season 2: Clay Days");
    phone.WaitForButton("Quests");
}

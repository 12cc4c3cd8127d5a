/*
 * Plays through seasons on a test phone that talks to its own back end. The first test follows one
 * match from the home screen to its points, its quest and the claim, and restarts the app to see
 * what was kept. The others replace the season plan before the launch, so that the first season is
 * already 1000 seconds old when the app comes up. From there the change to the second season is
 * either waited for or reached by moving the clocks of both app and back end.
 */
#include "game/backend/seasons/Seasons.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/shop/ShopHandler.h"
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
    // These 4 points come from the match alone. The quest's 30 are added by the claim, hence the 4
    // + 30 at the end.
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
    // The claim is answered later, so the restart has to wait until the count has dropped.
    // Otherwise the app could go down with the claim still under way.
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
        // The season began 1000 seconds ago and lasts 1030, so 30 seconds of it are left. The
        // period of 1040 is 1030 plus the two spans of 5, which leaves room for both before the
        // next start.
        season.Set("duration", 1030).Set("rewardsCollectionBuffer", 5).Set("extraTimeBeforeStart", 5);
        backend.Get<backend::Seasons>().Replace(
            plan.Set("firstStart", backend::NowInSeconds() - 1000).Set("period", 1040).Set("season", season));
    });
    LaunchAsRegular(phone);
    // Asks the shop anew on each call, so the same function tells the state before, during and
    // after the collecting phase.
    auto sold = [] {
        auto sells = [](const char* id) { return bool(shop::ShopHandler::Instance()->GetActiveShopItem(id)); };
        return std::pair(sells("gems_50"), sells("season_pass"));
    };
    phone.WaitForText("Season 1: Opening Serve");
    EXPECT_EQ(sold(), std::pair(true, true));
    phone.WaitForText("Collect your rewards");
    EXPECT_EQ(sold(), std::pair(false, false)) << "they would soon be gone";
    ExpectNoScreenFaults("season-collecting");
    phone.WaitForText("Season 2: Clay Days");
    EXPECT_EQ(sold(), std::pair(true, true));
    // The title on the screen and the player's own record are separate things. The remaining time
    // is read only after the record bears the new name, or it could still be that of the first
    // season.
    phone.WaitFor("its record",
                  [] { return Flow().currentUserChallengeData->seasonChallengeName == "Season 2: Clay Days"; });
    EXPECT_GT(Flow().GetSeasonRemainingTime(), 0);
    ExpectNoScreenFaults("season-next");
}

/// A season of four days, in an app that was started at its beginning and lay aside since then.
class LongSeason : public testing::Test {
protected:
    LongSeason() {
        phone.Server()([](backend::Backend& backend) {
            Json plan = backend::Backend::ReadContent("backend/Seasons.json");
            Json season = plan["season"];
            season.Set("duration", Duration).Set("rewardsCollectionBuffer", 5).Set("extraTimeBeforeStart", 5);
            backend.Get<backend::Seasons>().Replace(plan.Set("firstStart", backend::NowInSeconds() - 1000)
                                                        .Set("period", Duration + 10)
                                                        .Set("season", season));
        });
        LaunchAsRegular(phone);
        phone.WaitForText("Season 1: Opening Serve");
    }
    // Sends the app to the background, moves the time and brings it back, in the order of a real
    // phone: focus goes before the pause and returns after it. App and back end are moved by the
    // same amount, so that they still agree on the time.
    void ComeBackAfter(int seconds) {
        phone.App().Focus(false), phone.App().Pause(true);
        for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()})
            app->clock.utc += std::chrono::seconds(seconds);
        phone.App().Pause(false), phone.App().Focus(true);
    }

    static constexpr int Duration = 4 * 86400;
    TestPhone phone;
};

TEST_F(LongSeason, IsFollowedByTheNextOneWhileThePlayerLooksOn) {
    // With the 1000 seconds already gone this makes 1000 + 344,570 = 345,570 of 345,600 seconds.
    // The player is back 30 seconds before the end and sees both changes happen.
    ComeBackAfter(Duration - 1030);
    phone.WaitForText("Collect your rewards");
    phone.WaitForText("Season 2: Clay Days");
    phone.WaitForButton("Quests");
}

TEST_F(LongSeason, HasMadeRoomForTheNextOneWhenThePlayerComesBack) {
    // Now 346,600 seconds have passed since the start, more than the period of 345,610. The second
    // season is already running when the app wakes, so no collecting phase is waited for.
    ComeBackAfter(Duration);
    phone.WaitForText("Season 2: Clay Days");
    phone.WaitForButton("Quests");
}

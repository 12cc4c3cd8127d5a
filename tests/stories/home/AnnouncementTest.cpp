/*
 * Plays the season announcement on a test phone: its picture, its status line and the button that
 * leads to the battle pass. The fixture taps its way to the panel and waits for the loader to go,
 * then the tests read the panel's widgets directly. The season, the remote settings and the web
 * answers may change between visits, so a test goes back before it opens the panel anew.
 */
#include "game/bi/FakeStrellBi.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/launchpad/announcement/SeasonNotificationPanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/TestSeasons.h"

using namespace launchpad;

namespace {

constexpr const char* Picture = "season/announcement.png";

class Announcement : public testing::Test {
protected:
    static SeasonNotificationPanel& Screen() {
        return *PanelManager::GetRegisteredPanel<SeasonNotificationPanel>(PanelType::SeasonNotificationPanel);
    }
    // The panel can be up while its picture is still loading, so a check made before the loader
    // goes would read an unfinished screen.
    void Open() {
        phone.Tap("News");
        phone.WaitForPanel(PanelType::SeasonNotificationPanel);
        phone.WaitFor("the loader to go", [] { return !LoadingScreen::IsLoadingActive(); });
    }
    // Only a sprite wider than 100 counts, so a small one reads as no picture.
    static bool HasPicture() { return Screen().seasonDetailsImage->sprite->size.x > 100; }

    TestPhone phone;
};

}

TEST_F(Announcement, WithoutASeasonItShowsItsPictureAndADimButton) {
    LaunchAsRegular(phone);
    TestSeasons::Use();
    ExpectNoScreenFaults("home-news");
    Open();
    ExpectNoScreenFaults("announcement");
    EXPECT_TRUE(HasPicture());
    EXPECT_FALSE(Screen().statusParent->ActiveSelf());
    EXPECT_FALSE(ButtonReading("See the season")->interactable);

    // Counted after the first visit: the second must do without another request, and the extra
    // second gives a late one time to show up.
    size_t downloads = phone.CountCalls(Picture);
    phone.PressBack();
    Open();
    phone.Run(1);
    EXPECT_EQ(phone.CountCalls(Picture), downloads);
    phone.Tap("‹");
    phone.WaitForButton("Events");
}

TEST_F(Announcement, APictureThatFailsKeepsNobodyWaitingAndIsAskedForAgain) {
    // The handler captures this by reference, so clearing it below mends the same route for the
    // next visit.
    bool broken = true;
    phone.Web().On("GET", Picture, [&](const WebRequest& request) {
        return broken ? WebResponse{.status = 500} : phone.PassOn(request);
    });
    FakeCloudPlatform::Use()->settings.fetched["announcement_season_button"] = "rubbish";
    phone.Expect("announcement");
    LaunchAsRegular(phone);
    Open();
    ExpectNoScreenFaults("announcement-bare");
    EXPECT_FALSE(HasPicture() || Screen().battlePassButton->Owner().ActiveSelf());
    phone.PressBack();
    broken = false;
    Open();
    EXPECT_TRUE(HasPicture());
}

TEST_F(Announcement, ItsButtonLeadsToTheBattlePassWhileTheSeasonIsOpenToThePlayer) {
    LaunchAsRegular(phone);
    MakePanel<Panel>(PanelType::BattlePassPanel, {.title = "Pass"}, [](Panel&, Page&) {});
    auto analytics = FakeStrellBi::Use();
    auto seasons = TestSeasons::Use();
    struct Case {
        int secondsLeft, unlockLevel;
        const char* status;
        bool open;
    };
    for (Case c : {Case{90'000, 9, "Ends in 1d", false},
                   {-100, 1, "", false},
                   {-10, 1, "Season Ended", true},
                   {3000, 1, "Ends in 49m 5", true}}) {
        SCOPED_TRACE(c.secondsLeft);
        if (PanelManager::TopPanel() == PanelType::SeasonNotificationPanel) phone.PressBack();
        // The start lies 100'001 seconds before the case's time and the season lasts 100'000, so
        // it ends one second earlier than the case says. For 3000 that leaves 2999 seconds, or 49m
        // 59s, and the expected "49m 5" tolerates a few seconds of delay.
        seasons->active = TestSeasons::Make("Spring", c.secondsLeft - 100'001, 100'000);
        seasons->progress = {.seasonQuestUnlockLevel = c.unlockLevel};
        Open();
        EXPECT_EQ(Screen().statusParent->ActiveSelf(), *c.status != 0);
        EXPECT_THAT(Screen().status->text, testing::HasSubstr(c.status));
        EXPECT_EQ(Screen().battlePassButton->interactable, c.open);
    }
    ExpectNoScreenFaults("announcement-season");
    // Needs the last case above, which leaves the button enabled.
    phone.Tap("See the season");
    phone.WaitForPanel(PanelType::BattlePassPanel);
    for (const char* fields : {"=popup str_field1=annoucements_popup", "=go_to_season_milestone_view"})
        EXPECT_THAT(analytics->Sent(), testing::Contains(testing::HasSubstr(fields)));
    phone.PressBack();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

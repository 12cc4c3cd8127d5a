#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/contest/ContestTabEvent.h"
#include "game/profile/history/HistoryRows.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/ui/build/Page.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace profile;

namespace {

constexpr const char* Cover = "Comeback again for a exciting new category";

void PlayDailyDuel(TestPhone& phone) {
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    TapEvent(phone, "Daily Duel");
    PlayUntilResult(phone);
    LeaveResult(phone);
    phone.WaitForText(Cover);
}

TEST(DailyContest, IsCoveredOnceItIsPlayedAndItsMatchStandsInTheHistory) {
    TestPhone phone(TestPhone::Wire::Memory);
    PlayDailyDuel(phone);

    MatchHistory history = (*MatchHistoryUseCase::PageZeroMatchHistoryData).value();
    ASSERT_EQ(history.size(), 1);
    bool hasWon = history[0].SelfSummary()->Result == battle::GameResult::WIN;
    EXPECT_NE(phone.Shows("There's always next time!"), hasWon);

    phone.Tap("Cash");
    phone.WaitForText("Total balance");

    ui::Page page = ui::MakePage("History", {.order = 1});
    MakeHistoryRow(page.body, std::make_shared<UserMatchHistoryResponse>(history[0]));
    phone.Tap(hasWon ? "YOU WON" : "YOU LOST");
    phone.WaitForPanel(ui::PanelType::ResultsScreenPanel);
}

TEST(DailyContest, CanBePlayedAgainTheNextDayInAnAppThatWasOnlyPutAside) {
    TestPhone phone(TestPhone::Wire::Memory);
    PlayDailyDuel(phone);

    phone.App().Focus(false);
    phone.App().Pause(true);
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()}) {
        app->clock.utc += std::chrono::hours(24);
        app->clock.realTime += 24 * 3600;
    }
    phone.App().Pause(false);
    phone.App().Focus(true);
    phone.WaitFor("the new day", [&] { return !phone.Shows(Cover); });
    phone.Run(1);
    for (const auto& card : FindAll<launchpad::ContestTabEvent>())
        EXPECT_TRUE(!card->eventData->IsDailyContest || card->timeHolder->ActiveInHierarchy());
    TapEvent(phone, "Daily Duel");
    WaitForCourt(phone);
}

TEST(DailyContest, CanBePlayedAgainFromMidnightOnWhileThePlayerLooksAtIt) {
    constexpr int Day = 86400;
    TestPhone phone(TestPhone::Wire::Memory);
    PlayDailyDuel(phone);
    const int untilMidnight = static_cast<int>(Day - TimeUtility::GetServerTime() % Day);
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()}) {
        app->clock.utc += std::chrono::seconds(untilMidnight - 3);
        app->clock.realTime += untilMidnight - 3;
    }
    phone.Run(1);
    EXPECT_TRUE(phone.Shows(Cover));
    phone.WaitFor("the new day", [&] { return !phone.Shows(Cover); });
    TapEvent(phone, "Daily Duel");
    WaitForCourt(phone);
}

}

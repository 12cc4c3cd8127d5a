#include "game/profile/history/HistoryRows.h"
#include "game/profile/history/MatchHistoryUseCase.h"
#include "game/ui/build/Page.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace profile;

namespace {

TEST(DailyContest, IsCoveredOnceItIsPlayedAndItsMatchStandsInTheHistory) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    TapEvent(phone, "Daily Duel");
    PlayUntilResult(phone);
    LeaveResult(phone);
    phone.WaitForText("Comeback again for a exciting new category");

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

}

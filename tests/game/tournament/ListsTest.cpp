/*
 * Checks the views that list players or tournaments: the standings below the podium, a single
 * podium place, and the cards of the contest list. The standings tests feed result lines into one
 * scroller and read back the rows as text, or look at which face pictures were requested. Each
 * call of PopulateData replaces what the scroller showed before, so a test can go through several
 * situations in a row. The card test fills the static data first, because the handler reads its
 * events from there.
 */
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/spare/contest/ContestUIHandler.h"
#include "game/tournament/spare/StandingsRows.h"
#include "game/tournament/spare/TournamentScroller.h"
#include "game/ui/build/Build.h"
#include "tests/game/tournament/Cup.h"

namespace tournament {
namespace {

using testing::ElementsAre;

// The page has to be declared before the list, which is built into its body. Both are made after
// the Cup constructor has run, so the shared views exist by then.
class Lists : public Cup {
protected:
    // Gives each visible child as "place|name|score", or as its bare label when it is a heading
    // and not a row. Inactive children are skipped, so rows that are merely hidden don't count as
    // shown.
    std::vector<std::string> Rows() const {
        std::vector<std::string> rows;
        for (const auto& child : list->holder->Children()) {
            if (!child->ActiveSelf()) continue;
            auto row = child->Get<TournamentResultListItem>();
            rows.push_back(
                row ? Fill("{0}|{1}|{2}", row->placeText->text, row->userName->text, StripTags(row->score->text))
                    : child->GetInChildren<Label>()->text);
        }
        return rows;
    }
    // Relies on the web stub keeping a record of its requests; the answer itself doesn't matter.
    bool AskedForFace(int rank) const {
        return std::ranges::count(app.web.requests, Fill("https://faces.test/{0}.png", rank), &WebRequest::url) > 0;
    }
    // Faces are answered with 404, so a test sees that a picture was asked for without needing
    // one.
    Lists() { app.web.On("GET", "faces.test", {.status = 404}); }

    Page page = MakePage("Standings");
    Ref<TournamentScroller> list = TournamentScroller::Make(page.body);
};

// Places 1 to 3 belong to the podium, so the rows begin at 4. Six lines for seven places leave one
// open, which shows as "Searching...", and a player without a rank gets "-" for a place.
TEST_F(Lists, ThePlacesBelowThePodiumTellHowTheirPlayersStand) {
    auto lines = Lines(6, 4);
    lines[4].State = battle::PlayerState::DISCONNECTED;
    lines[5].State = battle::PlayerState::PLAYING;
    lines[5].Rank = AsyncTournamentResult::NoRank;
    list->PopulateData(lines, 7, false);
    EXPECT_THAT(Rows(), ElementsAre("4|Me|Score: 996", "5|Player 5|Disconnected", "-|Player 6|Still Playing...",
                                    "7|Searching...|Score: --"));
    // With two places the podium holds everybody, and the four rows of the call before must be
    // gone.
    list->PopulateData(lines, 2, false);
    EXPECT_THAT(Rows(), testing::IsEmpty());
}

// With the last argument true there is no podium and the rows begin at place 1. The player with 0
// points moves below the "Not qualified" heading, while the open place stays above it because its
// player may still score.
TEST_F(Lists, WhereEverybodyCanWinThoseWithoutAPointStandApart) {
    auto lines = Lines(2, 1);
    lines[1].Score = 0;
    list->PopulateData(lines, 3, true);
    EXPECT_THAT(Rows(), ElementsAre("1|Me|", "-|Searching...|--", "Not qualified", "2|Player 2|"));
    ExpectNoScreenFaults("standings-qualification");
    lines[0].Rank = AsyncTournamentResult::NoRank;
    list->PopulateData(lines, 2, true);
    EXPECT_TRUE(LabelReading("Nobody has qualified"));
}

// The overlay repeats the own row while its real place is out of view. Place 80 lies below the
// first screen, so the overlay sits at the bottom (anchor 0); place 5 seen from the end of the
// list lies above, so it sits at the top (anchor 1).
TEST_F(Lists, TheOwnRowIsPinnedOnItsSideAndLeadsToItsPlaceWithoutLoadingFacesOnTheWay) {
    list->PopulateData(Lines(100, 80), 100, false);
    Ref<Rect> pinned = list->userEntryOverlay->Get<Rect>();
    app.Run(0.5);
    EXPECT_TRUE(pinned->ActiveAndEnabled() && pinned->anchorMin.y == 0);
    // Face 80 is requested for the overlay, although row 80 itself is still far out of view.
    EXPECT_TRUE(AskedForFace(10) && AskedForFace(80));
    EXPECT_FALSE(AskedForFace(30));

    TapButton("Me");
    app.Run(1.5);
    EXPECT_FALSE(pinned->ActiveAndEnabled());
    EXPECT_TRUE(AskedForFace(79));
    // Row 40 was passed on the way from the top to 80, so its picture must not have been
    // requested.
    EXPECT_FALSE(AskedForFace(40));

    list->PopulateData(Lines(100, 5), 100, false);
    list->scrollView->SetVerticalPosition(0);
    app.Run(0.5);
    EXPECT_TRUE(pinned->ActiveAndEnabled() && pinned->anchorMin.y == 1);
}

TEST_F(Lists, ThePodiumShowsScoresAndRisesForABonus) {
    auto place = scripts::MakePodiumPlace(page.header, 1);
    // Index 1 is the second line, with a score of 1000 - 2 = 998. The line is copied out of the
    // temporary list, so the pointer given to Initialize stays valid.
    AsyncTournamentResult line = Lines(2, 0)[1];
    place->Initialize(&line, 1, {}, false, true);
    EXPECT_THAT((std::vector{place->placeText->text, place->score->text, place->winnings->text}),
                ElementsAre("2nd", "998", "--"));
    EXPECT_EQ(place->placeBar->anchorMax.y, place->placeSettings[1].anchorMax);

    line.RealReward = Range(2, 2, {}, 10, 5).realReward;
    line.State = battle::PlayerState::PLAYING;
    place->Initialize(&line, 1, {}, false, true);
    EXPECT_EQ(place->score->text, "Still Playing...");
    // The cash of 10 comes with a bonus of 5, and that bonus is what selects the higher bar
    // setting.
    EXPECT_EQ(place->placeBar->anchorMax.y, place->placeSettings[1].anchorMaxBonus);
    EXPECT_TRUE(place->bonusWinnings->ActiveAndEnabled());
}

TEST_F(Cup, ItsCardTellsWhatAllPlacesWinTogether) {
    // Works on a copy, so the coin event keeps its own fee and rewards and can stand beside the
    // two cash events.
    auto forCash = [&](float bonusCut, const char* parameters) {
        auto cup = std::make_shared<gameContent::BattleEvent>(*event);
        cup->entryFeeList = {{gameContent::EntryFee{bonusCut, 2, "USD"}}};
        // Cash and bonus of all five places add up to 50 + 4 * 10 + 4 * 5 = 110, the figure looked
        // for on the first card.
        cup->playerCountToRewardList[100] = {Range(1, 1, {}, 50), Range(2, 5, {}, 10, 5)};
        cup->gameIdToGameDataMap["ralvanto"].gameSpecificParams = parameters;
        return cup;
    };
    gameContent::StaticDataUseCase::Instance()->BattleEvents = {forCash(100, R"({"questionCount": 12})"),
                                                                forCash(99, R"({"questionCount": 1})"), event};
    auto handler = launchpad::platform::ContestUIHandler::Make(MakePage("Contests").body);
    handler->FetchData("");
    auto cards = handler->Owner().GetAllInChildren<TournamentsListEntry>();
    // Stops the test here on a wrong count, since the lines below index up to the third card.
    ASSERT_EQ(cards.size(), 3u);
    EXPECT_THAT(cards[0]->prizePool->text, testing::HasSubstr("110"));
    EXPECT_EQ(cards[2]->virtualPrizePool->text, "2680935");
    for (const char* text : {"12 Questions", "1 Question", "100 Players", "50"})
        EXPECT_TRUE(LabelReading(text)) << text;
    // The two cash events differ in their bonusCut, 100 against 99, and the label may appear for
    // just one of them.
    EXPECT_EQ(std::ranges::count(ShownTexts(), "Bonus Cash"), 1);
    ExpectNoScreenFaults("tournament-cards");

    std::shared_ptr<gameContent::BattleEvent> chosen;
    // Initialising the card again swaps in a callback that records the choice. The comparison is
    // of pointers, so the card must hand back the very event it was given.
    cards[2]->Initialize(event, [&](auto cup) { chosen = cup; });
    TapButton("50");
    EXPECT_EQ(chosen, event);
}

}
}

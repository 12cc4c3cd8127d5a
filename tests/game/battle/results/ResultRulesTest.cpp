/*
 * Checks the rules behind the result screens directly, without opening a panel. Each test runs a
 * small table or a few steps through one rule: which words an outcome gets, where Continue leads,
 * how a tournament's score is counted and how a pulse comes to rest. In the first two tests the
 * number printed with a failure is the row's index in its table, so rows can be found by counting
 * from zero.
 */
#include "game/battle/results/ResultExit.h"
#include "game/battle/results/ResultOutcome.h"
#include "game/battle/results/scripts/TournamentResultPlayerCard.h"
#include "game/ui/effects/Pulse.h"
#include "tests/support/Test.h"

using namespace battle;

namespace {

TEST(ResultRules, TheOwnLineHoldsOverTheStandings) {
    using enum GameResult;
    constexpr auto small = ResultTextMode::Small, big = ResultTextMode::Big;
    // The player's own result comes first and the standing fills in only where it is missing: TIE
    // with a standing of WIN stays a tie, while an empty result with WIN reads "You Won". With
    // neither of them the outcome is AWAITING_RESULT.
    const struct {
        std::optional<GameResult> own, standing;
        bool abandoned, isAsync;
        ResultOutcome expected;
    } cases[] = {
        {{}, {}, true, false, {AWAITING_RESULT, "Result Pending", small, false}},
        {AWAITING_RESULT, {}, false, false, {AWAITING_RESULT, "Result Pending", small, true}},
        {ASYNC_AWAITING, {}, false, true, {ASYNC_AWAITING, "Result Pending", small, false}},
        {ASYNC_CANCELLED, {}, false, true, {ASYNC_CANCELLED, "Match Cancelled", small, false}},
        {{}, WIN, true, true, {WIN, "You Won", big, true}},
        {TIE, WIN, false, false, {TIE, "Match Tied!", big, true}},
        {LOSE, {}, true, false, {LOSE, "Match Abandoned", small, true}},
        {INTERNET_DISCONNECTED, {}, false, true, {INTERNET_DISCONNECTED, "Match Abandoned", big, true}},
        {INTERNET_DISCONNECTED,
         {},
         false,
         false,
         {INTERNET_DISCONNECTED, ResultOutcome::INTERNET_DISCONNECTED_TEXT, big, true}},
        {SINGLEPLAYER_COMPLETED, {}, false, false, {SINGLEPLAYER_COMPLETED, "", small, true}},
    };
    for (const auto& one : cases) {
        UserPvpSessionSummary own("me", 1, 0, one.abandoned, one.own, std::nullopt);
        EXPECT_EQ(ResultOutcome::Of(&own, one.standing, one.isAsync), one.expected) << &one - cases;
    }
}

TEST(ResultRules, ContinueLeadsToTheEventsOwnScreenUnlessSomethingCallsForTheLobby) {
    using enum ResultExit::Way;
    using Event = gameContent::BattleEvent;
    auto cup = [](Event& event) {
        event.isAsyncEnabled = true, event.forcedAsyncPlayerCount = 8, event.entryFeeList.resize(2);
    };
    const std::pair<std::function<void(ResultExit&, Event&)>, ResultExit::Way> cases[] = {
        {[](ResultExit&, Event&) {}, EventSelection},
        {[&](ResultExit&, Event& event) { cup(event); }, TournamentLobby},
        {[&](ResultExit& exit, Event& event) { cup(event), exit.hasTournamentLobby = false; }, Lobby},
        {[](ResultExit& exit, Event&) { exit.hasEventSelection = false; }, Lobby},
        {[](ResultExit& exit, Event&) { exit.switchesToHome = true; }, Lobby},
        {[](ResultExit& exit, Event&) { exit.isNewPlayer = true; }, Lobby},
        {[](ResultExit& exit, Event&) { exit.isStory = true; }, Lobby},
        {[](ResultExit&, Event& event) { event.isFue = false; }, Lobby},
        {[](ResultExit&, Event& event) { event.placementDataList = {{gameContent::PlacementLocation::QuickPlay}}; },
         Lobby},
    };
    for (const auto& one : cases) {
        Event event;
        // Each row starts from a state that leads to EventSelection and changes what it is about,
        // so a row that expects Lobby shows that its one change is enough. The event is new for
        // each row, and nothing carries over.
        ResultExit exit{.event = &event, .hasEventSelection = true, .hasTournamentLobby = true};
        one.first(exit, event);
        EXPECT_EQ(exit.Choose(), one.second) << &one - cases;
    }
}

TEST(ResultRules, ATournamentCountsEntriesByItsLogic) {
    // The highest score stands in the middle so that the logics can't be confused: the best is
    // 340, the last is 200 and the sum is 660. The wins don't come from the entries but from the
    // third argument, 2.
    EntryResults entries = {{.Score = 120}, {.Score = 340}, {.Score = 200}};
    for (auto [logic, text] : {std::pair("BEST", "Best score: 340"),
                               {"TOTAL", "Total score: 660"},
                               {"RECENT", "Recent score: 200"},
                               {"total_wins", "Total_wins score: 2"},
                               {"", ""}})
        EXPECT_EQ(TournamentResultPlayerCard::CountingScoreText(logic, entries, 2), text);
    EXPECT_EQ(TournamentResultPlayerCard::CountingScoreText("BEST", {}, 2), "Best score: 0");
}

TEST(ResultRules, APulseThatIsStartedAgainAndAgainEndsAtRest) {
    TestApp app;
    auto object = SceneObject::Make();
    // A rest scale other than 1 shows that the pulse returns to what the object had, not to a
    // fixed size.
    object->transform.SetLocalScale(2);
    Pulse pulse;
    for (int landing = 0; landing < 5; ++landing) {
        pulse.Play(object, 0.25f, 0.05);
        // Stops short of the pulse's 0.05 seconds, so the next Play interrupts one that is still
        // under way. If a restart took the swollen scale for the resting one, five of them would
        // climb past 2.25.
        app.Run(0.04);
        EXPECT_THAT(object->transform.LocalScale().x, testing::AllOf(testing::Gt(2), testing::Le(2.25f)));
    }
    app.Run(0.2);
    EXPECT_EQ(object->transform.LocalScale(), Vec3(2));
}

}

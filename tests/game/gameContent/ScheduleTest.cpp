/*
 * Checks how an event's repetitions and the current time become a status, the time of the next
 * change, an occurrence id and a countdown text. Plan shifts the schedule around the real server
 * time, and Window and Hourly use it for a single window and for a repeating one. Tests call one
 * of these first and then ask the event. The event is shared within a test, so extra times and
 * delays stay set until they are overwritten.
 */
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/SaleEvent.h"
#include "tests/support/SignedInPlayer.h"

using namespace gameContent;
using enum EventDisplayStatus;

namespace {

constexpr int64_t Never = Repetition::Never;

/// Times count from `zero`, which is moved in place of the clock.
class ScheduleTest : public SignedInPlayer {
protected:
    // Replaces the whole list with one repetition under key 9. Without a gap and a duration it is
    // a single window from start to end. With them, occurrences of that duration begin every gap.
    void Plan(int64_t now, int64_t start, int64_t end, Text gap = {}, Text duration = {}) {
        zero = TimeUtility::GetServerTime() - now;
        event.repetitions = {{9,
                              {.end = ToText(zero + end),
                               .start = ToText(zero + start),
                               .startTimeGapInSec = gap,
                               .duration = duration}}};
    }
    // Announced at 700, live from 1000 to 2000, with results until 2600.
    void Window(int64_t now) {
        event.extraTimeBeforeStart = 300;
        event.extraTimeAfterEnd = 600;
        Plan(now, 1000, 2000);
    }
    // Each occurrence is announced 60 seconds ahead, runs for 600 and shows results for 300. The
    // default end of 88000 isn't a multiple of the gap and counts as 86400, which is 24 gaps.
    void Hourly(int64_t now, int64_t end = 88000) {
        event.extraTimeBeforeStart = 60;
        event.extraTimeAfterEnd = 300;
        Plan(now, 0, end, "3600", "600");
    }
    // Never is a marker and not a time, so it is passed on without subtracting zero.
    int64_t NextChange() const { return event.GetMinimumTime() == Never ? Never : event.GetMinimumTime() - zero; }

    struct Moment {
        int64_t now;
        EventDisplayStatus status;
        int64_t nextChange;
    };
    BattleEvent event;
    int64_t zero = 0;
};

TEST_F(ScheduleTest, OneWindowIsAnnouncedRunsAndShowsItsResults) {
    // A status begins exactly on its boundary second and the one before it ends there, so each
    // boundary is tried together with the second before it.
    for (auto [now, status, next] : {Moment{699, notToDisplay, 700},
                                     {700, beforeStart, 1000},
                                     {999, beforeStart, 1000},
                                     {1000, live, 2000},
                                     {1999, live, 2000},
                                     {2000, result, 2600},
                                     {2599, result, 2600},
                                     {2600, concluded, Never}}) {
        Window(now);
        EXPECT_EQ(event.GetEventStatus(), status) << now;
        EXPECT_EQ(NextChange(), next) << now;
    }
    // Results wait for the delay after the end: 2000 + 120 = 2120. A delay of 900 outlasts the 600
    // seconds for results, so the event goes from pending straight to concluded at 2900.
    for (auto [delay, now, status] : {std::tuple(120, 2119, resultPending),
                                      {120, 2120, result},
                                      {900, 2899, resultPending},
                                      {900, 2900, concluded}}) {
        event.resultDelayDuration = delay;
        Window(now);
        EXPECT_EQ(event.GetEventStatus(), status) << now;
    }
}

TEST_F(ScheduleTest, OccurrencesComeUntilTheLastOneThatBeginsBeforeTheSnappedEnd) {
    // The occurrence at 3600 ends at 4200 and its results go at 4500. The next one is announced at
    // 7140, 60 seconds before 7200. Nothing begins at 86400 itself, although the seconds before it
    // still count as beforeStart.
    for (auto [now, status, next] : {Moment{-61, notToDisplay, -60},
                                     {-60, beforeStart, 0},
                                     {3540, beforeStart, 3600},
                                     {3600, live, 4200},
                                     {4200, result, Never},
                                     {4500, concluded, Never},
                                     {7140, beforeStart, 7200},
                                     {86399, beforeStart, 86400},
                                     {86400, concluded, Never}}) {
        Hourly(now);
        EXPECT_EQ(event.GetEventStatus(), status) << now;
        EXPECT_EQ(NextChange(), next) << now;
    }
    Hourly(3600);
    // A day of the week takes the event out of interval timing, even though its gap and duration
    // are still set.
    event.repetitions[0].repetitionKeyValueMap.dayInWeek = "2";
    EXPECT_EQ(event.GetEventStatus(), concluded);
    EXPECT_FALSE(event.IsIntervalBasedEvent());
}

TEST_F(ScheduleTest, AnOccurrenceIsNamedFromTheMomentItIsAnnounced) {
    event.id = 4;
    // The index moves on at 3600 - 60 = 3540. The id joins the event's id, the repetition's key
    // and the start of that occurrence.
    for (auto [now, index] : {std::pair(3539, 0), {3540, 1}}) {
        Hourly(now);
        EXPECT_EQ(event.GetEventHappenedTime(), index);
        EXPECT_EQ(event.GetEventOccurenceId(), fmt::format("4::9::{}", zero + 3600 * index));
    }
    // The start time looks ahead further than the index does: five seconds before the announcement
    // it already gives 3600.
    Hourly(3535);
    EXPECT_EQ(event.GetStartTimeForLiveGameEvent(), zero + 3600);
    Hourly(3700);
    // Counts the seconds left until the running occurrence ends: 4200 - 3700.
    EXPECT_EQ(event.CurrentEventResultTime(), 500);

    // More occurrences than a float can count.
    Plan(100'000'003, 0, 200'000'000, "2", "1");
    // Occurrences begin on even seconds, so the next one has index 50,000,002. A float is exact
    // for whole numbers up to 16,777,216 and would give a wrong start here.
    EXPECT_EQ(event.GetNextStartTime(), zero + 100'000'004);
}

TEST_F(ScheduleTest, AMatchNamesTheWindowThatIsOpenOrElseTheFirst) {
    Window(0);
    event.repetitions.push_back({.repetitionKeyValueMap = {.end = ToText(zero + 20), .start = ToText(zero + 10)}});
    // The announced span of 700 to 2600 is widened by five seconds on both sides, giving 695 to
    // 2605. Outside it neither window is open, and the earliest start wins, although that
    // repetition is second in the list.
    for (auto [now, start] : {std::pair(694, 10), {695, 1000}, {2605, 1000}, {2606, 10}})
        EXPECT_EQ(event.GetCurrentOrFutureStartTime(zero + now), zero + start) << now;
}

TEST_F(ScheduleTest, CardsCountDownAndHearOfEachChangeOnce) {
    std::vector<EventDisplayStatus> heard;
    Subscription hearing = event.OnEventStatusChanged.Add([&](EventDisplayStatus now, bool) { heard.push_back(now); });
    // Asking for the text also updates the status and tells the listeners. The two rows at 1875
    // are both live, so six questions give five notices.
    for (auto [now, uppercase, text] : {std::tuple(0, false, ""),
                                        {875, false, "Starts in 02m 05s"},
                                        {1875, false, "Ends in 02m 05s"},
                                        {1875, true, "ENDS IN 02m 05s"},
                                        {2000, true, "EVENT ENDED"},
                                        {2600, false, ""}}) {
        Window(now);
        EXPECT_EQ(event.GetRemainingTimeText(uppercase), text);
    }
    EXPECT_THAT(heard, testing::ElementsAre(notToDisplay, beforeStart, live, result, concluded));
    EXPECT_EQ(event.GetRemainingTime(), "");
}

TEST_F(ScheduleTest, ASaleThatIsOverForgetsWhatWasKeptForIt) {
    ReaderWriter::SetBool("31", true);
    for (auto [now, isKept] : {std::pair(1500, true), {2000, false}}) {
        Window(now);
        // The sale gets the repetitions but not the extra time after the end, so it is over at
        // 2000. Asking for its status is what removes the value kept under its id.
        SaleEvent{.id = 31, .repetitions = event.repetitions}.GetSaleEventStatus();
        EXPECT_EQ(ReaderWriter::HasData("31"), isKept);
    }
}

}

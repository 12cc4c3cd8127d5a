/*
 * Works out from a schedule and the server's clock where an event stands, when that changes and
 * which occurrence is meant. RepetitionKeyValueMap turns its texts into seconds on each call, and
 * Repetition builds on those numbers. A duration of 0 means a single window from start to end;
 * otherwise GetEventOccuranceTime picks the occurrence to judge. GetEventStatus and GetMinimumTime
 * go through similar cases, so a change to one has to be checked against the other.
 */
#include "game/gameContent/data/Repetition.h"

#include "engine/text/Parse.h"
#include "game/core/time/TimeUtility.h"

namespace gameContent {

using enum EventDisplayStatus;

namespace {

/// Cut off far beyond any date, so that no sum here overflows.
int64_t SecondsIn(const Text& text) {
    constexpr int64_t Limit = int64_t(1) << 60;
    return std::clamp(Parse<int64_t>(text).value_or(0), -Limit, Limit);
}

/// How many whole gaps fit into a time, in seconds.
int64_t WholeGaps(int64_t seconds, int64_t gap) { return gap == 0 ? 0 : seconds / gap * gap; }

}

int64_t RepetitionKeyValueMap::GetStartTime() const { return SecondsIn(start); }
int64_t RepetitionKeyValueMap::GetDuration() const { return SecondsIn(duration); }
int64_t RepetitionKeyValueMap::GetStartTimeGap() const { return SecondsIn(startTimeGapInSec); }

int64_t RepetitionKeyValueMap::GetEndTime() const {
    if (GetDuration() < 1) return SecondsIn(end);
    // With start 1000, gap 100 and end 1250 this is 1200, so the occurrence at 1100 is the last.
    return GetStartTime() + WholeGaps(SecondsIn(end) - GetStartTime(), GetStartTimeGap());
}

std::string RepetitionKeyValueMap::GetStartTimeOfOccurence(int64_t before) const {
    if (GetDuration() < 1) return "";
    // Looking `before` seconds ahead selects the coming occurrence as soon as it is announced:
    // with start 1000, gap 100 and before 50, the time 1160 gives 1200.
    int64_t sinceStart = TimeUtility::GetServerTime() + before - GetStartTime();
    return std::to_string(GetStartTime() + WholeGaps(sinceStart, GetStartTimeGap()));
}

bool RepetitionKeyValueMap::HasCalendarRule() const {
    return !monthInYear.IsEmpty() || !dayInMonth.IsEmpty() || !dayInWeek.IsEmpty() || !timeInDay.IsEmpty();
}

std::pair<int64_t, int64_t> Repetition::GetEventOccuranceTime(int64_t now) const {
    int64_t start = repetitionKeyValueMap.GetStartTime(), gap = repetitionKeyValueMap.GetStartTimeGap();
    // Not below 0, so a time ahead of the start gets the first occurrence. With start 1000 and gap
    // 100, the time 1250 gives index 2 and the pair 1200 and 1300.
    int64_t index = gap == 0 ? 0 : std::max<int64_t>((now - start) / gap, 0);
    return {start + gap * index, start + gap * (index + 1)};
}

// Each limit belongs to the phase that it opens. With start 1000, end 1100, before 50, after 30
// and delay 10, the phases open at 950, 1000, 1100, 1110 and 1130.
EventDisplayStatus Repetition::CalculateEventStatus(int64_t now, int64_t before, int64_t after, int64_t delay,
                                                    int64_t start, int64_t end) {
    if (now < start - before) return notToDisplay;
    if (now < start) return beforeStart;
    if (now < end) return live;
    if (now - end < delay) return resultPending;
    return now < end + after ? result : concluded;
}

EventDisplayStatus Repetition::GetEventStatus(int64_t before, int64_t after, int64_t delay) const {
    const RepetitionKeyValueMap& map = repetitionKeyValueMap;
    int64_t now = TimeUtility::GetServerTime(), duration = map.GetDuration();
    if (duration == 0) return CalculateEventStatus(now, before, after, delay, map.GetStartTime(), map.GetEndTime());
    if (map.HasCalendarRule()) return concluded;
    if (now < map.GetStartTime() - before) return notToDisplay;
    if (now >= map.GetEndTime()) return concluded;
    auto [current, next] = GetEventOccuranceTime(now);
    // Tested ahead of the current occurrence, so the next one's announcement replaces results that
    // would still show.
    if (now >= next - before) return beforeStart;
    return CalculateEventStatus(now, before, after, delay, current, current + duration);
}

int64_t Repetition::GetMinimumTime(int64_t before, int64_t after) const {
    const RepetitionKeyValueMap& map = repetitionKeyValueMap;
    int64_t now = TimeUtility::GetServerTime(), duration = map.GetDuration();
    int64_t start = map.GetStartTime(), end = map.GetEndTime();
    if (duration == 0) {
        // In ascending order, so the first one still ahead is the nearest.
        for (int64_t change : {start - before, start, end, end + after})
            if (now < change) return change;
        return Never;
    }
    if (map.HasCalendarRule()) return Never;
    if (now < start - before) return start - before;
    if (now >= end) return Never;
    auto [current, next] = GetEventOccuranceTime(now);
    // The time can be below `current` only while the first occurrence is announced.
    if (now < current + duration) return now >= current ? current + duration : current;
    return now >= next - before ? next : Never;
}

std::string Repetition::GetEventOccurenceId(int64_t before) const {
    if (repetitionKeyValueMap.GetDuration() < 1) return "";
    return fmt::format("{}::{}", repetitionID, repetitionKeyValueMap.GetStartTimeOfOccurence(before));
}

std::optional<int64_t> Repetition::GetCurrentOrFutureStartTime(int64_t now, int64_t before, int64_t after) const {
    const RepetitionKeyValueMap& map = repetitionKeyValueMap;
    int64_t start = map.GetStartTime();
    // The lower bound of 0 gives the first start for however early a time.
    if (IsIntervalBasedRepetition())
        return start + WholeGaps(std::max<int64_t>(now + before - start, 0), map.GetStartTimeGap());
    if (!IsRepeatable() && start - before <= now && now <= SecondsIn(map.end) + after) return start;
    return std::nullopt;
}

}

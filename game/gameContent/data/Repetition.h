#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <utility>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

ENUM(EventDisplayStatus, notToDisplay, beforeStart, live, result, concluded, resultPending)

/// A schedule's numbers: seconds of the server's clock as texts, so that each may be left out. What is no number is 0.
struct RepetitionKeyValueMap {
    Text end;
    Text start;
    Text startTimeGapInSec;
    Text timeInDay;
    /// Of one occurrence. Without it there is one window from start to end.
    Text duration;
    Text monthInYear;
    Text dayInMonth;
    Text dayInWeek;

    int64_t GetStartTime() const;
    int64_t GetDuration() const;
    int64_t GetStartTimeGap() const;
    /// With a duration: the start of the first occurrence that doesn't take place any more.
    int64_t GetEndTime() const;
    /// Of the occurrence that runs or is announced; empty without a duration.
    std::string GetStartTimeOfOccurence(int64_t before) const;
    /// Such rules are never evaluated.
    bool HasCalendarRule() const;
};
RECORD(RepetitionKeyValueMap, end, start, startTimeGapInSec, timeInDay, duration, monthInYear, dayInMonth, dayInWeek)

/// When an event runs. It is announced `before` seconds ahead, and its results show until `after` seconds past its end,
/// the first `delay` of them as pending.
struct Repetition {
    /// The time of a change that doesn't come.
    static constexpr int64_t Never = std::numeric_limits<int64_t>::max();

    int32_t repetitionID = 0;
    RepetitionKeyValueMap repetitionKeyValueMap;

    bool IsRepeatable() const { return IsIntervalBasedRepetition() || repetitionKeyValueMap.HasCalendarRule(); }
    bool IsIntervalBasedRepetition() const { return !repetitionKeyValueMap.startTimeGapInSec.IsEmpty(); }

    /// The starts of the current and of the next occurrence.
    std::pair<int64_t, int64_t> GetEventOccuranceTime(int64_t now) const;
    EventDisplayStatus GetEventStatus(int64_t before, int64_t after, int64_t delay) const;
    static EventDisplayStatus CalculateEventStatus(int64_t now, int64_t before, int64_t after, int64_t delay,
                                                   int64_t start, int64_t end);
    /// When the status changes next.
    int64_t GetMinimumTime(int64_t before, int64_t after) const;
    /// Empty without a duration.
    std::string GetEventOccurenceId(int64_t before) const;
    std::optional<int64_t> GetCurrentOrFutureStartTime(int64_t now, int64_t before, int64_t after) const;
};
RECORD(Repetition, repetitionID, repetitionKeyValueMap)

}

/*
 * Answers questions about an event's timing by asking its first repetition and adding the event's
 * own margins before and after. GetEventStatus is the one method that changes the object: it
 * stores the status and tells listeners, and GetRemainingTimeText goes through it. The start-time
 * searches at the end walk the whole list instead.
 */
#include "game/gameContent/data/Event.h"

#include "game/core/time/TimeUtility.h"

namespace gameContent::model {

using enum EventDisplayStatus;

namespace {

// A moment already past gives 0 and one too far off gives INT32_MAX, so the narrowing to int can't
// overflow.
int SecondsUntil(int64_t time) {
    return static_cast<int>(std::clamp<int64_t>(time - TimeUtility::GetServerTime(), 0, INT32_MAX));
}

}

// The default repetition is static, so the returned reference outlives the call even for an event
// without repetitions.
const Repetition& Event::Schedule() const {
    static const Repetition over;
    return repetitions.empty() ? over : repetitions.front();
}

EventDisplayStatus Event::GetEventStatus() {
    EventDisplayStatus status =
        Schedule().GetEventStatus(extraTimeBeforeStart, extraTimeAfterEnd, resultDelayDuration.value_or(0));
    // The new status is stored before listeners hear of it, so one that asks again from its
    // handler causes no second call. The first query also notifies, as the empty optional differs
    // from every status.
    if (std::exchange(eventDisplayStatus, status) != status) OnEventStatusChanged(status, true);
    return status;
}

int64_t Event::GetMinimumTime() const { return Schedule().GetMinimumTime(extraTimeBeforeStart, extraTimeAfterEnd); }

std::string Event::GetRemainingTimeText(bool uppercase) {
    auto inCase = [uppercase](std::string text) { return uppercase ? ToUpper(text) : text; };
    EventDisplayStatus status = GetEventStatus();
    if (status == result || status == resultPending) return inCase("Event Ended");
    int64_t change = GetMinimumTime();
    if ((status != beforeStart && status != live) || change == Repetition::Never) return "";
    // The case is changed before the time is filled in, so the units keep theirs.
    return Fill(inCase(status == live ? "Ends in {0}" : "Starts in {0}"),
                TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(SecondsUntil(change), true, true, true));
}

std::string Event::GetRemainingTime() const {
    int64_t change = GetMinimumTime();
    if (change == Repetition::Never) return "";
    return TimeUtility::ConvertSecondsToDayHrMinFormat(SecondsUntil(change), true, true, true);
}

int64_t Event::CurrentEventResultTime() const {
    int64_t now = TimeUtility::GetServerTime();
    // With a start at 1000, a duration of 60 and the time at 1045, this gives 15.
    return Schedule().GetEventOccuranceTime(now).first + Schedule().repetitionKeyValueMap.GetDuration() - now;
}

int64_t Event::GetNextStartTime() const {
    return Schedule().GetEventOccuranceTime(TimeUtility::GetServerTime()).second;
}

std::string Event::GetEventOccurenceId() const {
    return fmt::format("{}::{}", id, Schedule().GetEventOccurenceId(extraTimeBeforeStart));
}

int64_t Event::GetEventHappenedTime() const {
    int64_t gap = GetStartTimeGap(), start = Schedule().repetitionKeyValueMap.GetStartTime();
    // With start 1000, gap 100, announcement 10 and time 1195, 205 / 100 gives 2: the third
    // occurrence is already announced. A gap below 1 means no repeats, and avoids dividing by
    // zero.
    return gap < 1 ? 0 : (TimeUtility::GetServerTime() + extraTimeBeforeStart - start) / gap;
}

bool Event::IsIntervalBasedEvent() const {
    const RepetitionKeyValueMap& map = Schedule().repetitionKeyValueMap;
    return map.GetDuration() != 0 && !map.HasCalendarRule();
}

int64_t Event::GetStartTimeGap() const { return Schedule().repetitionKeyValueMap.GetStartTimeGap(); }

// The first repetition in list order that has an answer wins, even if a later one starts sooner.
// Leeway widens both margins by five seconds.
int64_t Event::GetCurrentOrFutureStartTime(int64_t now) const {
    constexpr int64_t Leeway = 5;
    for (const Repetition& repetition : repetitions)
        if (auto start =
                repetition.GetCurrentOrFutureStartTime(now, extraTimeBeforeStart + Leeway, extraTimeAfterEnd + Leeway))
            return *start;
    return GetFirstStartTime();
}

int64_t Event::GetFirstStartTime() const {
    // Without repetitions this start value is returned as it is.
    int64_t first = Repetition::Never;
    for (const Repetition& repetition : repetitions)
        first = std::min(first, repetition.repetitionKeyValueMap.GetStartTime());
    return first;
}

}

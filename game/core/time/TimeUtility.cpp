/*
 * Estimates the server's time between fetches and turns spans of seconds into text. GetServerTime
 * fetches when the cached value is marked old and otherwise adds the real time that has passed; a
 * pause, OnClockSet and GetServerTime itself set that mark. SplitSeconds does the rounding and
 * carrying for the two ConvertSeconds functions, which differ in the units they print. The
 * remaining formatters take their parts from a Duration and cut off what they don't show.
 */
#include "game/core/time/TimeUtility.h"

#include <fmt/format.h>

#include "engine/app/Clock.h"
#include "engine/date/Now.h"
#include "game/bi/BiEventService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

namespace {

struct ServerClock {
    // Starts out old, so the first GetServerTime call fetches.
    bool serverTimeDirty = true, isPaused = false;
    int64_t cachedServerTime = 0;
    /// By the real time of the app.
    double fetchedAt = 0;

    // Subscribes along with the state that the handler changes, so no separate setup call is
    // needed.
    ServerClock() { DeviceBackManager::OnApplicationPauseEvent->Add(&TimeUtility::HandleApplicationPause); }
    int64_t SecondsSinceFetch() const { return static_cast<int64_t>(Time().realTime - fetchedAt); }
};
constinit Global<ServerClock> serverClock;

struct TimeParts {
    int days, hours, minutes, seconds;
};

TimeParts SplitSeconds(int total, bool shouldShowSeconds, bool shouldUseDayUnit, bool preventAllZeros) {
    constexpr int Minute = TimeUtility::MinuteInSeconds, Hour = TimeUtility::HourInSeconds;
    // Negative input counts as 0. Without seconds, a total of an hour or more is rounded up before
    // the split, so that a full minute carries into the hours: 7'199 becomes 7'200, which is 2
    // hours and 0 minutes. The INT32_MAX limit keeps the added 59 from overflowing.
    total = std::max(total, 0);
    // Without seconds, the last minute of an hour reads "60m", but not beside whole hours.
    if (!shouldShowSeconds && total >= Hour)
        total = (std::min(total, INT32_MAX - Minute) + Minute - 1) / Minute * Minute;
    TimeParts parts{total / TimeUtility::DayInSeconds, total / Hour % 24, total / Minute % 60, total % Minute};
    // Applies only below one hour, since larger totals are whole minutes by now: 3'590 splits into
    // 59 minutes and 50 seconds and becomes 60 minutes.
    if (parts.seconds > 0 && !shouldShowSeconds) {
        ++parts.minutes;
        parts.seconds = 0;
    }
    // One day and 2 hours become 26 hours.
    if (!shouldUseDayUnit) {
        parts.hours += parts.days * 24;
        parts.days = 0;
    }
    // Comes last, when rounding is done, and turns an all-zero result into one second, or one
    // minute when seconds are hidden.
    if (preventAllZeros && parts.days + parts.hours + parts.minutes + parts.seconds == 0)
        ++(shouldShowSeconds ? parts.seconds : parts.minutes);
    return parts;
}

}

int64_t TimeUtility::GetServerTime() {
    ServerClock& clock = *serverClock;
    if (clock.serverTimeDirty) {
        // The source counts in milliseconds, the cache in seconds.
        clock.cachedServerTime = bi::BiEventService::GetServerTime() / 1000;
        clock.fetchedAt = Time().realTime;
        // During a pause the mark stays set, so each call fetches again.
        clock.serverTimeDirty = clock.isPaused;
    }
    int64_t elapsed = clock.SecondsSinceFetch();
    // A call that falls 10, 20 or 30 whole seconds after the fetch still answers from the old
    // base, and the next call fetches. Zero is left out, or each fetch would be marked old at
    // once.
    if (elapsed > 0 && elapsed % 10 == 0) clock.serverTimeDirty = true;
    return clock.cachedServerTime + elapsed;
}

/// The app may draw another frame before the phone sleeps, so the time counts as old until it is back.
void TimeUtility::HandleApplicationPause(bool paused) {
    serverClock->isPaused = paused;
    // Coming back needs no step of its own: the mark is still set, and the next GetServerTime call
    // fetches and clears it.
    if (paused) serverClock->serverTimeDirty = true;
}

void TimeUtility::OnClockSet() { serverClock->serverTimeDirty = true; }

int64_t TimeUtility::GetSecondsToMidNight() {
    DateTime now = UnixTimeStampInSecondsToDateTime(GetServerTime());
    // Ranges from 86'400 at midnight itself down to 1, never 0; 23:59:50 gives 10.
    int64_t seconds = DayInSeconds - now.TimeOfDay().Ticks() / Duration::TicksPerSecond;
    CustomLogger::Log(
        fmt::format("next day spinning remaining time and utcCurrentDate--> {} {}", seconds, now.ToString()));
    return seconds;
}

void TimeUtility::SaveFirstAppLaunchTimeForDay() {
    DateTime now = UnixTimeStampInSecondsToDateTime(GetServerTime());
    // Month and day have no leading zeros, as in "2024-3-7", so a reader must compare or parse
    // with the same form.
    ReaderWriter::SaveData(Constant::APP_LAUNCH_TIME, now.ToString("yyyy-M-d"));
}

void TimeUtility::UpdateTotalSpentTimeInMinutes(double minutes) {
    // Replaces the stored number instead of adding to it, so the caller passes the whole total.
    ReaderWriter::SaveData(Constant::TOTAL_TIME_SPENT, minutes);
}

std::string TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(int seconds, bool shouldShowSeconds,
                                                                   bool shouldUseDayUnit, bool preventAllZeros) {
    TimeParts time = SplitSeconds(seconds, shouldShowSeconds, shouldUseDayUnit, preventAllZeros);
    // Smaller units are dropped, not rounded: 1 day and 23 hours reads "1d".
    if (time.days > 0) return fmt::format("{}d", time.days);
    // Seconds are left out from an hour on even when asked for, but the flag still matters: 3'725
    // gives "01h 02m" with it and, rounded up, "01h 03m" without.
    if (time.hours > 0) return fmt::format("{:02}h {:02}m", time.hours, time.minutes);
    if (shouldShowSeconds) return fmt::format("{:02}m {:02}s", time.minutes, time.seconds);
    return fmt::format("{:02}m", time.minutes);
}

std::string TimeUtility::ConvertSecondsToDayHrMinFormat(int seconds, bool shouldShowSeconds, bool shouldUseDayUnit,
                                                        bool preventAllZeros) {
    TimeParts time = SplitSeconds(seconds, shouldShowSeconds, shouldUseDayUnit, preventAllZeros);
    std::vector<std::string> parts;
    if (time.days > 0) parts.push_back(fmt::format("{}d", time.days));
    // Once a larger unit is listed, the smaller ones follow even at zero: 86'400 with days and
    // seconds gives "1d 00h 00m 00s". If all parts are zero, the result is empty.
    if (time.hours > 0 || !parts.empty()) parts.push_back(fmt::format("{:02}h", time.hours));
    if (time.minutes > 0 || !parts.empty()) parts.push_back(fmt::format("{:02}m", time.minutes));
    if (time.seconds > 0 || (shouldShowSeconds && !parts.empty())) parts.push_back(fmt::format("{:02}s", time.seconds));
    return Join(parts, " ");
}

std::string TimeUtility::GetShortEndTimeString(DateTime endTime, bool alreadyAdjustedForServerTime) {
    DateTime now = alreadyAdjustedForServerTime ? UtcNow() : UnixTimeStampInSecondsToDateTime(GetServerTime());
    if (endTime <= now) return "COMPLETED";
    Duration left = endTime - now;
    // Leading zero units are skipped, but zeros further down stay: 3'605 seconds left reads "1h 0m
    // 5s".
    if (left.Days() > 0) return fmt::format("{}d {}h {}m", left.Days(), left.Hours(), left.Minutes());
    if (left.Hours() > 0) return fmt::format("{}h {}m {}s", left.Hours(), left.Minutes(), left.Seconds());
    if (left.Minutes() > 0) return fmt::format("{}m {}s", left.Minutes(), left.Seconds());
    return fmt::format("{}s", left.Seconds());
}

std::string TimeUtility::FormatIntoHHMMSS(Duration span) {
    if (span.Hours() > 0) return fmt::format("{:02}:{:02}:{:02}", span.Hours(), span.Minutes(), span.Seconds());
    // An empty span fails this test and falls through to "00:00".
    if (span.Minutes() < 1 && span.Seconds() > 0) return fmt::format("{:02}", span.Seconds());
    return fmt::format("{:02}:{:02}", span.Minutes(), span.Seconds());
}

std::string TimeUtility::SecondToMinOrHrString(int seconds) {
    Duration span = Duration::FromSeconds(seconds);
    // Leftover seconds are cut off, so 59 seconds reads "0min".
    if (span.Hours() < 1) return fmt::format("{}min", span.Minutes());
    if (span.Minutes() <= 0) return fmt::format("{}hr", span.Hours());
    return fmt::format("{}hr {}min", span.Hours(), span.Minutes());
}

std::string TimeUtility::SecondToSecOrMinOrHrStringWithSpace(int seconds) {
    Duration span = Duration::FromSeconds(seconds);
    if (span.Hours() < 1 && span.Minutes() < 1) return fmt::format("{} sec", span.Seconds());
    // Seconds show only below an hour: 60 gives "1 min 0 sec", while 3'725 gives "1 hr 2 min".
    if (span.Hours() < 1) return fmt::format("{} min {} sec", span.Minutes(), span.Seconds());
    if (span.Minutes() < 1) return fmt::format("{} hr", span.Hours());
    return fmt::format("{} hr {} min", span.Hours(), span.Minutes());
}

std::string TimeUtility::SecondToMinutesOrHoursString(int seconds) {
    Duration span = Duration::FromSeconds(seconds);
    // Cuts off seconds in the same way as SecondToMinOrHrString; only the wording and the colon
    // differ.
    if (span.Hours() < 1) return fmt::format("{}minutes", span.Minutes());
    if (span.Minutes() <= 0) return fmt::format("{}hours", span.Hours());
    return fmt::format("{}hours:{}minutes", span.Hours(), span.Minutes());
}

}

#pragma once

#include <cstdint>
#include <string>

#include "engine/date/DateTime.h"
#include "game/Namespaces.h"

namespace core {

/// The server's clock, by which everything in the game begins and ends, and short texts for what is left until then.
class TimeUtility {
public:
    /// Unix seconds. Asks the analytics library now and then, and counts on by itself in between.
    static int64_t GetServerTime();
    /// The clock is asked anew after a pause.
    static void HandleApplicationPause(bool paused);
    /// Whoever has set the clock says so, and it is asked anew.
    static void OnClockSet();

    /// Until midnight UTC by the server's clock.
    static int64_t GetSecondsToMidNight();
    /// UTC dates.
    static DateTime UnixTimeStampInSecondsToDateTime(int64_t seconds) { return DateTime::FromUnixSeconds(seconds); }
    static DateTime UnixTimeStampInMillisecondsToDateTime(int64_t milliseconds) {
        return DateTime::FromUnixMilliseconds(milliseconds);
    }

    static void SaveFirstAppLaunchTimeForDay();
    static void UpdateTotalSpentTimeInMinutes(double minutes);

    /// The largest units: "3d", "03h 05m", "05m" or, with seconds, "05m 07s". Without them a begun minute counts as a
    /// whole one. Without the day unit days are shown as hours.
    static std::string ConvertSecondsToConditionalDayHrMinFormat(int seconds, bool shouldShowSeconds,
                                                                 bool shouldUseDayUnit, bool preventAllZeros);
    /// All units from the largest on: "1d 02h 03m 04s".
    static std::string ConvertSecondsToDayHrMinFormat(int seconds, bool shouldShowSeconds, bool shouldUseDayUnit,
                                                      bool preventAllZeros);
    /// "1d 2h 3m", "2h 3m 4s", "3m 4s", "4s" or "COMPLETED". An end that was adjusted is compared with the device's
    /// clock.
    static std::string GetShortEndTimeString(DateTime endTime, bool alreadyAdjustedForServerTime);
    /// "02:03:04", "03:04" or "04".
    static std::string FormatIntoHHMMSS(Duration span);
    /// "5min", "2hr", "2hr 5min"
    static std::string SecondToMinOrHrString(int seconds);
    /// "4 sec", "3 min 4 sec", "2 hr", "2 hr 3 min"
    static std::string SecondToSecOrMinOrHrStringWithSpace(int seconds);
    /// "3minutes", "2hours", "2hours:3minutes"
    static std::string SecondToMinutesOrHoursString(int seconds);

    static constexpr int DayInSeconds = 86400;
    static constexpr int HourInSeconds = 3600;
    static constexpr int MinuteInSeconds = 60;
};

}

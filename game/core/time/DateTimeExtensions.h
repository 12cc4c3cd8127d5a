#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/date/DateTime.h"
#include "game/Namespaces.h"

namespace core {

/// Dates by the device's clock and zone, and as players read them.
class DateTimeExtensions {
public:
    static DateTime GetDateTimeFromUnixTimestamp(int64_t seconds) { return DateTime::FromUnixSeconds(seconds); }
    /// Anything but a UTC date is taken as local.
    static int64_t ToUnixTimeSeconds(DateTime date);
    static int64_t CurrentTimeMillis();
    /// In whole years.
    static int GetAge(DateTime bornDate);
    static DateTime UTC_TO_Local(DateTime utcTime);

    /// "07-03-2024"
    static std::string PreferredDateFormat(DateTime date) { return date.ToString("dd-MM-yyyy"); }
    /// "03/07/2024, 05:09PM"
    static std::string PreferredDateAndTimeFormat(DateTime date) { return date.ToString("MM/dd/yyyy, hh:mmtt"); }
    /// Reads a date in one of the US forms.
    static std::optional<DateTime> ToPreferredRegionDateTimeFormat(std::string_view text) {
        return DateTime::Parse(text);
    }

    /// The unit in which so long ago is told: 0 seconds, up to 6 years.
    static int GetTimeDiffIndex(int64_t diffMilliSec);
    /// "3 mins ago"
    static std::string GetRelativeTimeString(int index, int64_t diffMilliSec);
};

}

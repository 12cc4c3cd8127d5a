#pragma once

#include <cstdint>
#include <string>

#include "engine/date/DateTime.h"

namespace common {

/// Which parts SecondsToCompactDayHrMin shows.
enum class TimeStringConfigs {
    None = 0,
    ShowDays = 1,
    ShowHours = 2,
    ShowMinutes = 4,
    ShowSeconds = 8,
    AddLeadingZero = 32
};
constexpr TimeStringConfigs operator|(TimeStringConfigs a, TimeStringConfigs b) {
    return static_cast<TimeStringConfigs>(static_cast<int>(a) | static_cast<int>(b));
}

/// Unix times by the device's clock, and short texts for durations.
class TimeUtils {
public:
    static int64_t CurrentTimeMillis();
    /// A local date.
    static engine::DateTime UnixTimeStampToDateTime(double unixTimeStamp);
    /// The two largest parts: "1d:1h", "05m:30s".
    static std::string SecondsToCompactDayHrMin(int64_t seconds, TimeStringConfigs config);
};

}

/*
 * Reads the clock, and turns seconds into a local date or a short text of at most two units.
 */
#include "game/common/threading/TimeUtils.h"

#include <fmt/format.h>

#include "engine/app/Clock.h"
#include "engine/date/Now.h"

namespace common {

int64_t TimeUtils::CurrentTimeMillis() { return UtcNow().UnixMilliseconds(); }

DateTime TimeUtils::UnixTimeStampToDateTime(double unixTimeStamp) {
    DateTime utc = DateTime::FromUnixSeconds(0) + Duration::FromSeconds(unixTimeStamp);
    return utc.ToLocal(static_cast<int>(Time().zone.count()));
}

std::string TimeUtils::SecondsToCompactDayHrMin(int64_t seconds, TimeStringConfigs config) {
    // The configuration is a set of bits, so several parts can be asked for at once.
    auto shows = [config](TimeStringConfigs part) { return (static_cast<int>(config) & static_cast<int>(part)) != 0; };
    std::string text;
    int parts = 0;
    auto append = [&](int64_t number, char unit) {
        text += shows(TimeStringConfigs::AddLeadingZero) ? fmt::format("{:02}{}:", number, unit)
                                                         : fmt::format("{}{}:", number, unit);
    };

    int64_t days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
    if (shows(TimeStringConfigs::ShowDays) && days > 0) {
        append(days, 'd');
        ++parts;
    }
    if (shows(TimeStringConfigs::ShowHours) && hours > 0) {
        append(hours, 'h');
        ++parts;
    }
    if (shows(TimeStringConfigs::ShowMinutes) && minutes > 0) {
        // Without seconds the minute under way is counted in full: 150 seconds give "3m", with
        // seconds "2m:30s".
        if (parts <= 1) append(shows(TimeStringConfigs::ShowSeconds) ? minutes : minutes + 1, 'm');
        ++parts;
    }
    // With all units on, 90061 seconds give "1d:1h", as days and hours already fill both places.
    if (shows(TimeStringConfigs::ShowSeconds) && seconds % 60 > 0 && parts <= 1) append(seconds % 60, 's');
    // Drops the last colon. Zero or negative seconds add no part, so the text stays empty.
    if (text.size() >= 2) text.pop_back();
    return text;
}

}

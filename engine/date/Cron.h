#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string_view>

namespace engine {

class CronError : public std::invalid_argument {
public:
    using invalid_argument::invalid_argument;
};

/// A schedule of five fields in UTC: minute, hour, day of month, month, day of week. A field holds lists, ranges and
/// steps ("1,15", "MON-FRI", "*/10"); 0 and 7 are Sunday. When neither day field starts with "*", one of them suffices.
///
/// Its times between two others, one by one:
///     for (auto time = cron.NextFrom(start); time && *time < end; time = cron.NextAfter(*time))
class Cron {
public:
    /// Throws CronError for a text that is no schedule.
    explicit Cron(std::string_view text);

    /// The first time after the given one, in unix seconds; none when it never comes (30 February).
    std::optional<int64_t> NextAfter(int64_t unixSeconds) const;
    /// The same, but the given time itself may be it.
    std::optional<int64_t> NextFrom(int64_t unixSeconds) const { return NextAfter(unixSeconds - 1); }

    /// How many of its times come from the first on and before the second.
    int64_t Count(int64_t from, int64_t before) const;

private:
    int64_t TimesOfDayBefore(int64_t second) const;
    bool IsDay(int64_t daysSince1970) const;

    // One bit for each allowed value.
    uint64_t minutes_, hours_, days_, months_, weekdays_;
    bool eitherDay_;
};

}

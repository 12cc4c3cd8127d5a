/*
 * Holds a span as one signed 64-bit count of ticks, from which the parts and totals are computed
 * on request. Fractional counts of a unit enter through the checked From, while FromTicks and the
 * operators work on the count directly. A negative span is simply a negative count.
 */
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A span of time, exact to 100 nanoseconds.
class Duration {
public:
    // The larger units build on this one: a tick is 100 nanoseconds, so a millisecond has 10,000.
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1'000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr Duration() = default;
    static constexpr Duration FromTicks(int64_t ticks) { return Duration(ticks); }
    // Fractions are allowed and rounded to the nearest tick; a count too large for the ticks
    // throws std::out_of_range.
    static Duration FromMilliseconds(double count) { return From(count, TicksPerMillisecond); }
    static Duration FromSeconds(double count) { return From(count, TicksPerSecond); }
    static Duration FromMinutes(double count) { return From(count, TicksPerMinute); }
    static Duration FromHours(double count) { return From(count, TicksPerHour); }
    static Duration FromDays(double count) { return From(count, TicksPerDay); }

    /// Reads what ToString writes.
    static std::optional<Duration> Parse(std::string_view text);

    /// hh:mm:ss, with d. in front and .fffffff behind when there are whole days and fractions.
    std::string ToString() const;

    /// The parts of the span: hours 0 to 23, minutes and seconds 0 to 59; all negative in a negative span.
    constexpr int Days() const { return static_cast<int>(ticks_ / TicksPerDay); }
    // Division cuts towards zero and the remainder keeps the sign: minus 90 minutes has -1 hours
    // and -30 minutes.
    constexpr int Hours() const { return static_cast<int>(ticks_ / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks_ / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks_ / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(ticks_ / TicksPerMillisecond % 1'000); }

    /// The whole span in one unit.
    constexpr int64_t Ticks() const { return ticks_; }
    // Unlike the parts above, a total keeps its fraction: 90 minutes are 1.5 hours. Beyond 2^53
    // ticks, some 28 years, a double may no longer hold the exact count.
    constexpr double TotalMilliseconds() const { return static_cast<double>(ticks_) / TicksPerMillisecond; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks_) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return static_cast<double>(ticks_) / TicksPerMinute; }
    constexpr double TotalHours() const { return static_cast<double>(ticks_) / TicksPerHour; }
    constexpr double TotalDays() const { return static_cast<double>(ticks_) / TicksPerDay; }

    // These work on plain tick counts, so the result must fit 64 bits.
    constexpr Duration operator-() const { return Duration(-ticks_); }
    constexpr Duration operator+(Duration other) const { return Duration(ticks_ + other.ticks_); }
    constexpr Duration operator-(Duration other) const { return Duration(ticks_ - other.ticks_); }
    constexpr auto operator<=>(const Duration&) const = default;

private:
    // Private and explicit, so that a bare number can't pass for a duration without its unit being
    // named.
    constexpr explicit Duration(int64_t ticks) : ticks_(ticks) {}
    static Duration From(double count, int64_t unit);

    int64_t ticks_ = 0;
};

}

#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/date/Duration.h"

namespace engine {

/// What a date's clock reading refers to.
enum class DateKind { Unspecified, Utc, Local };

/// A day and time between the years 1 and 9999, exact to 100 nanoseconds. It knows no time zone: where one matters, its
/// offset from UTC is given in minutes. What leaves the range throws std::out_of_range.
class DateTime {
public:
    /// The smallest date: 1 January of the year 1.
    constexpr DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateKind kind = DateKind::Unspecified);
    static DateTime FromUnixSeconds(int64_t seconds);
    static DateTime FromUnixMilliseconds(int64_t milliseconds);

    /// Reads ISO 8601 ("2024-03-07T17:09:00Z") and the usual US forms ("3/7/2024 5:09 PM", "March 7, 2024").
    /// A date with an offset is given in UTC.
    static std::optional<DateTime> Parse(std::string_view text);
    /// Reads exactly what ToString writes with this pattern.
    static std::optional<DateTime> ParseExact(std::string_view text, std::string_view pattern);

    /// d M y H h m s with as many digits as letters (yy: the last two), f and F for fractions of a second (F: without
    /// trailing zeros), ddd dddd MMM MMMM for English names, tt for AM or PM, z zz zzz for the offset (zzz: +05:30),
    /// K for Z, the offset or nothing, by kind. Other characters stand for themselves.
    std::string ToString(std::string_view pattern = "MM/dd/yyyy HH:mm:ss", int offsetMinutes = 0) const;

    int Year() const;
    int Month() const;
    int Day() const;
    /// 0 is Sunday.
    int DayOfWeek() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    Duration TimeOfDay() const { return Duration::FromTicks(ticks_ % Duration::TicksPerDay); }
    /// Midnight of the same day.
    DateTime Date() const { return *this - TimeOfDay(); }
    DateKind Kind() const { return kind_; }

    /// The clock reading taken as UTC, whatever its kind; parts of a unit are cut off.
    int64_t UnixSeconds() const;
    int64_t UnixMilliseconds() const;

    /// Anything but a UTC date is taken as local.
    DateTime ToUtc(int offsetMinutes) const;
    /// Anything but a local date is taken as UTC.
    DateTime ToLocal(int offsetMinutes) const;

    DateTime AddDays(int days) const { return *this + Duration::FromDays(days); }
    /// A day that the new month lacks becomes its last one.
    DateTime AddMonths(int months) const;
    DateTime AddYears(int years) const { return AddMonths(years * 12); }
    DateTime operator+(Duration duration) const;
    DateTime operator-(Duration duration) const { return *this + -duration; }
    constexpr Duration operator-(DateTime other) const { return Duration::FromTicks(ticks_ - other.ticks_); }

    /// By clock reading alone.
    constexpr bool operator==(const DateTime& other) const { return ticks_ == other.ticks_; }
    constexpr auto operator<=>(const DateTime& other) const { return ticks_ <=> other.ticks_; }

private:
    DateTime(int64_t ticks, DateKind kind);

    int64_t ticks_ = 0;
    DateKind kind_ = DateKind::Unspecified;
};

}

/*
 * Keeps a date as one count of 100-nanosecond ticks since 1 January of the year 1 and goes through
 * std::chrono's calendar when it needs years, months or days. Helpers shift between that origin
 * and 1970. Results computed as ticks pass through the private constructor, which holds the range
 * check; a helper reports a failure by handing it -1.
 */
#include "engine/date/DateTime.h"

#include <chrono>
#include <stdexcept>

namespace engine {

namespace {

constexpr int64_t unixEpochDays = 719'162; // from 1 January of the year 1 to 1970
constexpr int64_t unixEpochTicks = unixEpochDays * Duration::TicksPerDay;
constexpr int64_t endTicks = 3'652'059 * Duration::TicksPerDay; // the year 10000

// Needs ticks of 0 or more, as the division would round negative ones up to the wrong day.
std::chrono::year_month_day Calendar(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / Duration::TicksPerDay - unixEpochDays));
}

int64_t TicksOf(std::chrono::year_month_day date) {
    return (std::chrono::sys_days(date).time_since_epoch().count() + unixEpochDays) * Duration::TicksPerDay;
}

/// Below 0 when the count lies outside the range.
int64_t FromUnix(int64_t count, int64_t unit) {
    // The limits are divided rather than the count multiplied, so a huge count is refused before
    // it can overflow. For seconds, -62,135,596,800 is the first one allowed.
    if (count < -unixEpochTicks / unit || count >= (endTicks - unixEpochTicks) / unit) return -1;
    return unixEpochTicks + count * unit;
}

// Rounds down for a positive `by`: one tick before 1970 is second -1, where plain division would
// give 0.
int64_t FloorDivide(int64_t value, int64_t by) { return value / by - (value % by < 0); }

}

DateTime::DateTime(int64_t ticks, DateKind kind) : ticks_(ticks), kind_(kind) {
    if (ticks < 0 || ticks >= endTicks) throw std::out_of_range("The date lies outside the years 1 to 9999");
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind) : kind_(kind) {
    auto inRange = [](int value, int least, int most) { return value >= least && value <= most; };
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    // The plain numbers are checked as well, since chrono's month and day needn't keep values
    // above 255. date.ok() then refuses days such as 30 February.
    if (!inRange(year, 1, 9999) || !inRange(month, 1, 12) || !inRange(day, 1, 31) || !date.ok() ||
        !inRange(hour, 0, 23) || !inRange(minute, 0, 59) || !inRange(second, 0, 59)) {
        throw std::out_of_range("There is no such date or time");
    }
    ticks_ = TicksOf(date) + hour * Duration::TicksPerHour + minute * Duration::TicksPerMinute +
             second * Duration::TicksPerSecond;
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    return {FromUnix(seconds, Duration::TicksPerSecond), DateKind::Utc};
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    return {FromUnix(milliseconds, Duration::TicksPerMillisecond), DateKind::Utc};
}

int DateTime::Year() const { return static_cast<int>(Calendar(ticks_).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(ticks_).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(ticks_).day())); }
// Day 0, 1 January of the year 1, is a Monday, hence the 1. For 1970, 719,163 % 7 gives 4,
// Thursday.
int DateTime::DayOfWeek() const { return static_cast<int>((ticks_ / Duration::TicksPerDay + 1) % 7); }

int64_t DateTime::UnixSeconds() const { return FloorDivide(ticks_ - unixEpochTicks, Duration::TicksPerSecond); }

int64_t DateTime::UnixMilliseconds() const {
    return FloorDivide(ticks_ - unixEpochTicks, Duration::TicksPerMillisecond);
}

DateTime DateTime::ToUtc(int offsetMinutes) const {
    // Offsets count eastwards: 17:00 at +120 minutes is 15:00 UTC. A date already in UTC ignores
    // the offset.
    int64_t offset = kind_ == DateKind::Utc ? 0 : offsetMinutes * Duration::TicksPerMinute;
    return {ticks_ - offset, DateKind::Utc};
}

DateTime DateTime::ToLocal(int offsetMinutes) const {
    int64_t offset = kind_ == DateKind::Local ? 0 : offsetMinutes * Duration::TicksPerMinute;
    return {ticks_ + offset, DateKind::Local};
}

DateTime DateTime::AddMonths(int months) const {
    using namespace std::chrono;
    auto date = Calendar(ticks_);
    auto month = year_month(date.year(), date.month()) + std::chrono::months(months);
    if (month.year() < year(1) || month.year() > year(9999)) return {-1, kind_};
    // 31 January 2024 plus one month is 29 February. Adding another gives 29 March, whereas adding
    // two at once gives 31 March.
    year_month_day_last last(month.year(), month_day_last(month.month()));
    return {TicksOf(month / std::min(date.day(), last.day())) + ticks_ % Duration::TicksPerDay, kind_};
}

DateTime DateTime::operator+(Duration duration) const {
    int64_t sum = 0;
    // An overflowing sum becomes -1, so it throws like any other date out of range.
    return {__builtin_add_overflow(ticks_, duration.Ticks(), &sum) ? -1 : sum, kind_};
}

}

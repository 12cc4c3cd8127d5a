/*
 * Reduces a five-field schedule to one bit mask per field and answers time questions from those
 * masks. The constructor reads a field as the union of its comma-separated parts. NextAfter then
 * leaps over days, hours and minutes that don't match, while Count adds up daily totals without
 * visiting single times. Both ask IsDay about the date, so the rule that joins the two day fields
 * lives in one place. Times are unix seconds in UTC.
 */
#include "engine/date/Cron.h"

#include <fmt/format.h>

#include <bit>
#include <chrono>
#include <span>

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace engine {

namespace {

constexpr std::string_view monthNames[] = {"jan", "feb", "mar", "apr", "may", "jun",
                                           "jul", "aug", "sep", "oct", "nov", "dec"};
constexpr std::string_view dayNames[] = {"sun", "mon", "tue", "wed", "thu", "fri", "sat"};

struct Field {
    std::string_view name;
    // Both ends are allowed values; they stay below 64, so that a value can be a bit number in a
    // uint64_t.
    int first, last;
    std::span<const std::string_view> names = {}; // of the values from `first` on
};

// In the order of the schedule's text, which the constructor's list of targets must share.
constexpr Field fields[] = {{"minute", 0, 59},
                            {"hour", 0, 23},
                            {"day of month", 1, 31},
                            {"month", 1, 12, monthNames},
                            {"day of week", 0, 7, dayNames}};

/// 29 February meets every day of the week within 40 years, so what has not come by then never comes.
constexpr std::chrono::days searchSpan(41 * 366);
constexpr int64_t latestTime = 253'402'300'799; // the end of the year 9999

// A name counts on from the field's first value: "mar" is 1 + 2 = 3, "tue" is 0 + 2 = 2. "sun" is
// thus 0, so "fri-sun" is refused as 5 to 0, while "5-7" works.
int ReadValue(const Field& field, std::string_view text) {
    for (size_t i = 0; i < field.names.size(); ++i) {
        if (EqualsIgnoreCase(text, field.names[i])) return field.first + static_cast<int>(i);
    }
    auto value = Parse<int>(text);
    if (!value || *value < field.first || *value > field.last) {
        throw CronError(fmt::format("Schedule: \"{}\" is no {}", text, field.name));
    }
    return *value;
}

/// "*", "5", "1-5", each with "/2" behind; a single value with a step runs to the end.
uint64_t ReadPart(const Field& field, std::string_view part) {
    size_t slash = part.find('/');
    std::string_view range = part.substr(0, slash);
    size_t dash = range.find('-');
    int first = range == "*" ? field.first : ReadValue(field, range.substr(0, dash));
    int last = first, step = 1;
    if (dash != range.npos) last = ReadValue(field, range.substr(dash + 1));
    // "10/15" for minutes becomes 10 to 59 by 15: 10, 25, 40 and 55. Without the slash, "10" stays
    // a single value.
    if (range == "*" || (dash == range.npos && slash != part.npos)) last = field.last;
    // A step that can't be read becomes 0, which the next check refuses; a step of 0 would never
    // end the loop.
    if (slash != part.npos) step = Parse<int>(part.substr(slash + 1)).value_or(0);
    if (step < 1 || first > last) throw CronError(fmt::format("Schedule: \"{}\" is no range of {}s", part, field.name));
    uint64_t bits = 0;
    // The counter has 64 bits so that adding a huge step can't overflow it.
    for (int64_t value = first; value <= last; value += step) bits |= uint64_t(1) << value;
    return bits;
}

uint64_t ReadField(const Field& field, std::string_view text) {
    uint64_t bits = 0;
    for (const std::string& part : Split(text, ",")) bits |= ReadPart(field, part);
    return bits;
}

bool Has(uint64_t bits, int64_t value) { return bits >> value & 1; }

}

Cron::Cron(std::string_view text) {
    auto parts = SplitNonEmpty(Replace(text, "\t", " "), " ");
    if (parts.size() != std::size(fields)) throw CronError("Schedule: five fields are needed");
    uint64_t* targets[] = {&minutes_, &hours_, &days_, &months_, &weekdays_};
    for (size_t i = 0; i < parts.size(); ++i) *targets[i] = ReadField(fields[i], parts[i]);
    // IsDay gets Sunday as 0 from c_encoding, so a Sunday written as 7 must set bit 0 too.
    if (Has(weekdays_, 7)) weekdays_ |= 1;
    eitherDay_ = parts[2][0] != '*' && parts[4][0] != '*';
}

bool Cron::IsDay(int64_t daysSince1970) const {
    std::chrono::sys_days day{std::chrono::days(daysSince1970)};
    std::chrono::year_month_day date = day;
    if (!Has(months_, static_cast<unsigned>(date.month()))) return false;
    bool monthDay = Has(days_, static_cast<unsigned>(date.day()));
    bool weekday = Has(weekdays_, std::chrono::weekday(day).c_encoding());
    return eitherDay_ ? monthDay || weekday : monthDay && weekday;
}

std::optional<int64_t> Cron::NextAfter(int64_t unixSeconds) const {
    using namespace std::chrono;
    if (unixSeconds < -latestTime || unixSeconds > latestTime) return {};
    // Going to the next full minute makes the result strictly later: 59 gives 60, but 60 gives
    // 120.
    auto minute = floor<minutes>(sys_seconds(seconds(unixSeconds))) + minutes(1);
    for (auto end = minute + searchSpan; minute < end;) {
        auto day = floor<days>(minute);
        auto hour = floor<hours>(minute);
        if (!IsDay(day.time_since_epoch().count())) {
            // A leap lands on the start of the next day or hour, never past a possible match, so
            // the first hit is the earliest.
            minute = day + days(1);
        } else if (!Has(hours_, (hour - day).count())) {
            minute = hour + hours(1);
        } else if (!Has(minutes_, (minute - hour).count())) {
            minute += minutes(1);
        } else {
            return sys_seconds(minute).time_since_epoch().count();
        }
    }
    return {};
}

int64_t Cron::TimesOfDayBefore(int64_t second) const {
    // Rounded up, because a minute counts once its first second lies before the limit: at second
    // 61, minutes 0 and 1 both count. A whole day gives hour 24, whose bit is never set, so the
    // partial hour adds nothing.
    int64_t minute = (second + 59) / 60, hour = minute / 60;
    auto countBelow = [](uint64_t bits, int64_t value) { return std::popcount(bits & ((uint64_t(1) << value) - 1)); };
    int64_t inFullHours = countBelow(hours_, hour) * std::popcount(minutes_);
    return inFullHours + (Has(hours_, hour) ? countBelow(minutes_, minute % 60) : 0);
}

int64_t Cron::Count(int64_t from, int64_t before) const {
    constexpr int64_t DayLength = 86400;
    from = std::max(from, -latestTime);
    before = std::min(before, latestTime);
    int64_t count = 0;
    // Starts at the midnight at or before `from`. The double remainder handles times before 1970:
    // -1 leads to -86400, not 0. On the first and last day the two calls of TimesOfDayBefore cut
    // off what lies outside.
    for (int64_t start = from - (from % DayLength + DayLength) % DayLength; start < before; start += DayLength)
        if (IsDay(start / DayLength))
            count += TimesOfDayBefore(std::min(before - start, DayLength)) -
                     TimesOfDayBefore(std::max<int64_t>(from - start, 0));
    return count;
}

}

// The text side of DateTime: one reading of patterns, for writing and for parsing.

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <span>
#include <stdexcept>

#include "engine/date/DateTime.h"
#include "engine/date/Scan.h"
#include "engine/text/Strings.h"

namespace engine {

namespace {

// The order gives the month's number, for writing and for reading, and the first three letters
// serve as the short name.
constexpr std::string_view monthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                           "July",    "August",   "September", "October", "November", "December"};
// Sunday comes first to match DayOfWeek, where it is 0.
constexpr std::string_view dayNames[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

/// A run of one pattern letter, such as "yyyy", or a character that stands for itself (no letter).
struct Token {
    // 0 sends the token to the default branch of Write and Read, which handle `itself`.
    char letter = 0;
    size_t count = 1;
    char itself = 0;
};

// Cuts the next token off the pattern, which must not be empty. "yyyy-MM" yields four y, then "-",
// then two M. Characters without a meaning, such as "T", come one at a time.
Token TakeToken(std::string_view& pattern) {
    char first = pattern[0];
    bool isLetter = Contains("dfFhHKmMstyz", {&first, 1});
    // A run that reaches the pattern's end finds no other character, so the size limits the npos.
    size_t count = isLetter ? std::min(pattern.find_first_not_of(first), pattern.size()) : 1;
    pattern.remove_prefix(count);
    return {isLetter ? first : '\0', count, first};
}

std::string_view Name(std::string_view whole, size_t letters) { return letters == 3 ? whole.substr(0, 3) : whole; }

std::string WriteOffset(int minutes, size_t letters) {
    char sign = minutes < 0 ? '-' : '+';
    // The sign is written apart, so hours and minutes are taken from the absolute value: -330
    // becomes "-05:30" and -30 becomes "-00:30".
    int hours = std::abs(minutes) / 60;
    if (letters == 1) return fmt::format("{}{}", sign, hours);
    if (letters == 2) return fmt::format("{}{:02}", sign, hours);
    return fmt::format("{}{:02}:{:02}", sign, hours, std::abs(minutes) % 60);
}

std::string WriteFraction(const DateTime& date, Token token) {
    int64_t ticks = date.TimeOfDay().Ticks() % Duration::TicksPerSecond;
    // Padding to seven digits must come before the cut: 0.05 seconds are 500,000 ticks, "0500000",
    // so "fff" writes "050" and "FFF" writes "05".
    std::string digits = fmt::format("{:07}", ticks).substr(0, token.count);
    // With nothing but zeros the search gives npos, and npos + 1 is 0, so the whole text is
    // erased.
    if (token.letter == 'F') digits.erase(digits.find_last_not_of('0') + 1);
    return digits;
}

std::string Write(const DateTime& date, Token token, int offsetMinutes) {
    // The count of letters is the least width, filled with zeros: 7 is "7" for "H" and "07" for
    // "HH".
    auto number = [&](int value) { return fmt::format("{:0{}}", value, token.count); };
    auto name = [&](std::string_view whole) { return std::string(Name(whole, token.count)); };
    switch (token.letter) {
        case 'y':
            return number(token.count > 2 ? date.Year() : date.Year() % 100);
        case 'M':
            return token.count > 2 ? name(monthNames[date.Month() - 1]) : number(date.Month());
        case 'd':
            return token.count > 2 ? name(dayNames[date.DayOfWeek()]) : number(date.Day());
        case 'H':
            return number(date.Hour());
        case 'h':
            // Maps 0 to 12, 12 to 12 and 13 to 1.
            return number((date.Hour() + 11) % 12 + 1);
        case 'm':
            return number(date.Minute());
        case 's':
            return number(date.Second());
        case 'f':
        case 'F':
            return WriteFraction(date, token);
        case 't':
            return std::string(date.Hour() < 12 ? "AM" : "PM").substr(0, token.count);
        case 'z':
            return WriteOffset(date.Kind() == DateKind::Utc ? 0 : offsetMinutes, token.count);
        case 'K':
            if (date.Kind() == DateKind::Utc) return "Z";
            return date.Kind() == DateKind::Local ? WriteOffset(offsetMinutes, 3) : "";
        default:
            return {token.itself};
    }
}

/// What a text has told of its date so far.
struct Fields {
    // What a pattern doesn't mention keeps these values, so a time alone falls on 1 January of the
    // year 1. `fraction` is in ticks.
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, fraction = 0;
    std::optional<bool> afternoon;
    // Empty is not the same as 0: with 0 the date becomes UTC, without an offset its kind stays
    // unspecified.
    std::optional<int> offsetMinutes;
};

bool Take(std::string_view& text, size_t least, size_t most, int& value) {
    auto number = TakeNumber(text, least, most);
    value = number.value_or(0);
    return number.has_value();
}

/// Finds the name at the front of the text; its place in the list, counted from 1, becomes the value.
bool TakeName(std::string_view& text, std::span<const std::string_view> names, size_t letters, int& value) {
    // Compares as many characters as the name has, in any case. "MMM" takes just "Mar" from
    // "March", and the rest then has to match the pattern.
    auto found = std::ranges::find_if(names, [&](std::string_view whole) {
        std::string_view name = Name(whole, letters);
        return EqualsIgnoreCase(text.substr(0, name.size()), name);
    });
    if (found == names.end()) return false;
    text.remove_prefix(Name(*found, letters).size());
    value = static_cast<int>(found - names.begin()) + 1;
    return true;
}

/// "+05:30", "+0530" or "+5".
bool TakeOffset(std::string_view& text, Fields& fields) {
    bool negative = text.starts_with('-');
    if (!negative && !text.starts_with('+')) return false;
    text.remove_prefix(1);
    int hours = 0, minutes = 0;
    if (!Take(text, 1, 2, hours)) return false;
    bool needsMinutes = TakeChar(text, ':');
    // The minutes are tried even without a colon: "+0530" has them and "+5" does not, which leaves
    // 0. Behind a colon they are required.
    if (!Take(text, 2, 2, minutes) && needsMinutes) return false;
    // The sign applies to the sum, so "-05:30" is -330 and not -270.
    fields.offsetMinutes = (hours * 60 + minutes) * (negative ? -1 : 1);
    return hours < 24 && minutes < 60;
}

bool TakeZone(std::string_view& text, Fields& fields) {
    if (TakeChar(text, 'Z')) {
        fields.offsetMinutes = 0;
        return true;
    }
    // A missing zone is fine, but only at the end of the text; otherwise an offset must follow.
    return text.empty() || TakeOffset(text, fields);
}

bool TakeYear(std::string_view& text, size_t letters, Fields& fields) {
    if (letters > 2) return Take(text, letters, letters, fields.year);
    if (!Take(text, 2, 2, fields.year)) return false;
    // Two digits mean 1950 to 2049: "49" is 2049 and "50" is 1950.
    fields.year += fields.year < 50 ? 2000 : 1900;
    return true;
}

bool TakeHalfOfDay(std::string_view& text, size_t letters, Fields& fields) {
    int half = 0;
    static constexpr std::string_view names[] = {"AM", "PM"}, shortNames[] = {"A", "P"};
    if (!TakeName(text, letters == 1 ? shortNames : names, letters, half)) return false;
    fields.afternoon = half == 2;
    return true;
}

// Takes one token off the text. The number of letters is the fewest digits allowed for most
// numbers: "M" accepts "3" and "03", "MM" only "03".
bool Read(std::string_view& text, Token token, Fields& fields) {
    int ignored = 0;
    size_t count = token.count;
    switch (token.letter) {
        case 'y':
            return TakeYear(text, count, fields);
        case 'M':
            return count > 2 ? TakeName(text, monthNames, count, fields.month) : Take(text, count, 2, fields.month);
        case 'd':
            // The weekday must be a known name, but it is not compared with the date.
            return count > 2 ? TakeName(text, dayNames, count, ignored) : Take(text, count, 2, fields.day);
        case 'H':
        case 'h':
            return Take(text, count, 2, fields.hour);
        case 'm':
            return Take(text, count, 2, fields.minute);
        case 's':
            return Take(text, count, 2, fields.second);
        case 'f':
        case 'F': {
            // "f" wants exactly as many digits as letters, "F" accepts fewer or none.
            auto fraction = TakeFraction(text, token.letter == 'f' ? count : 0, count);
            fields.fraction = fraction.value_or(0);
            return fraction.has_value();
        }
        case 't':
            return TakeHalfOfDay(text, count, fields);
        case 'z':
            return TakeOffset(text, fields);
        case 'K':
            return TakeZone(text, fields);
        default:
            return TakeChar(text, token.itself);
    }
}

/// Takes what the pattern describes off the front of the text.
bool Read(std::string_view& text, std::string_view pattern, Fields& fields) {
    // A failure may leave the text partly consumed and some fields set, so whoever tries several
    // patterns needs copies of both.
    while (!pattern.empty()) {
        if (!Read(text, TakeToken(pattern), fields)) return false;
    }
    return true;
}

std::optional<DateTime> ToDate(const Fields& fields) {
    int hour = fields.hour;
    if (fields.afternoon) {
        // The 12-hour clock has no hour 0 or 13. 12 AM becomes 0, 12 PM stays 12 and 5 PM becomes
        // 17.
        if (hour < 1 || hour > 12) return {};
        hour = hour % 12 + (*fields.afternoon ? 12 : 0);
    }
    // The constructor refuses impossible values such as 30 February, and moving to UTC can leave
    // the range at either end; both mean that the text holds no date.
    try {
        DateTime date(fields.year, fields.month, fields.day, hour, fields.minute, fields.second);
        date = date + Duration::FromTicks(fields.fraction);
        return fields.offsetMinutes ? date.ToUtc(*fields.offsetMinutes) : date;
    } catch (const std::out_of_range&) {
        return {};
    }
}

}

std::string DateTime::ToString(std::string_view pattern, int offsetMinutes) const {
    std::string text;
    while (!pattern.empty()) text += Write(*this, TakeToken(pattern), offsetMinutes);
    return text;
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view pattern) {
    Fields fields;
    // Text left over behind the pattern makes the whole reading fail.
    return Read(text, pattern, fields) && text.empty() ? ToDate(fields) : std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    static constexpr std::string_view dates[] = {"yyyy-M-d",    "M/d/yyyy",   "MMMM d, yyyy",      "MMM d, yyyy",
                                                 "d MMMM yyyy", "d MMM yyyy", "dddd, MMMM d, yyyy"};
    static constexpr std::string_view times[] = {"H:mm:ss.FFFFFFFK", "H:mm:ssK",  "H:mmK", "h:mm:ss tt",
                                                 "h:mm tt",          "h:mm:sstt", "h:mmtt"};
    std::string trimmed = Trim(text);
    for (std::string_view datePattern : dates) {
        // Each pattern starts again from the full text and from fresh fields.
        std::string_view rest = trimmed;
        Fields date;
        if (!Read(rest, datePattern, date)) continue;
        if (rest.empty()) return ToDate(date);
        // Once a date pattern fits, no other is tried. Before the time comes a "T", or a space
        // with an optional comma before it, as in "March 7, 2024, 5:09 PM".
        if (!TakeChar(rest, 'T') && !(TakeChar(rest, ','), TakeChar(rest, ' '))) return {};
        for (std::string_view timePattern : times) {
            std::string_view end = rest;
            Fields both = date;
            // A time pattern must use up the text. "5:09 PM" gets through "H:mm", fails at "K"
            // because of the space, and is read by "h:mm tt".
            if (Read(end, timePattern, both) && end.empty()) return ToDate(both);
        }
    }
    return {};
}

}

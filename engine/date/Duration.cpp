/*
 * Converts durations from fractional counts and to and from text, always by way of whole ticks, so
 * that the text form loses nothing to rounding.
 */
#include "engine/date/Duration.h"

#include <fmt/format.h>

#include <cmath>
#include <stdexcept>

#include "engine/date/Scan.h"

namespace engine {

Duration Duration::From(double count, int64_t unit) {
    double ticks = std::round(count * static_cast<double>(unit));
    // Written with "not less" so that NaN is refused too. The limit lies just under the largest
    // int64_t, which keeps the cast valid.
    if (!(std::abs(ticks) < 9.2e18)) throw std::out_of_range("The duration is too long");
    return Duration(static_cast<int64_t>(ticks));
}

std::string Duration::ToString() const {
    // Negating as unsigned also works for the smallest int64_t, which has no positive counterpart.
    uint64_t ticks = ticks_ < 0 ? 0 - static_cast<uint64_t>(ticks_) : static_cast<uint64_t>(ticks_);
    uint64_t seconds = ticks / TicksPerSecond, fraction = ticks % TicksPerSecond, days = seconds / 86'400;
    return fmt::format("{}{}{:02}:{:02}:{:02}{}", ticks_ < 0 ? "-" : "", days > 0 ? fmt::format("{}.", days) : "",
                       seconds / 3'600 % 24, seconds / 60 % 60, seconds % 60,
                       fraction > 0 ? fmt::format(".{:07}", fraction) : "");
}

std::optional<Duration> Duration::Parse(std::string_view text) {
    bool negative = TakeChar(text, '-');
    // Days and fraction may be missing and then count as 0; once their point is there, unreadable
    // digits empty them and the text is refused.
    auto days = std::optional(0), fraction = std::optional(0);
    auto hours = TakeNumber(text, 1, 8);
    if (TakeChar(text, '.')) {
        // The first number turns out to be days when a point follows: "1.02:03:04" is one day and
        // two hours.
        days = hours;
        hours = TakeNumber(text, 2, 2);
    }
    auto minutes = TakeChar(text, ':') ? TakeNumber(text, 2, 2) : std::nullopt;
    auto seconds = TakeChar(text, ':') ? TakeNumber(text, 2, 2) : std::nullopt;
    if (TakeChar(text, '.')) fraction = TakeFraction(text, 1, 7);
    if (!text.empty() || !days || !hours || !minutes || !seconds || !fraction) return {};
    // Ten million days are 8.64e18 ticks, so the sum below still fits int64_t.
    if (*days > 10'000'000 || *hours > 23 || *minutes > 59 || *seconds > 59) return {};
    int64_t ticks =
        *days * TicksPerDay + *hours * TicksPerHour + *minutes * TicksPerMinute + *seconds * TicksPerSecond + *fraction;
    return Duration(negative ? -ticks : ticks);
}

}

/*
 * Turns values into text and numbers into a requested form. A TextArg holds its plain text from
 * the start, and formatting works on that decimal text, not on the binary value: ToText reads it
 * into Digits, picks a Layout from a standard form or else from a pattern, and Write rounds, pads
 * and groups. When the text is no plain decimal or the format names no layout, the plain text
 * comes back.
 */
#include "engine/text/ToText.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace engine {

namespace {

/// How a number is laid out between the characters around it.
struct Layout {
    std::string_view before, after;
    size_t wholeDigits = 1;    // at least
    size_t fractionDigits = 0; // at least
    size_t places = 0;         // at most
    bool groups = false;
};

// A number as its decimal digits, without the point, so large whole numbers lose nothing to a
// double.
struct Digits {
    bool negative = false;
    std::string whole, fraction;
};

std::string Special(double value) {
    if (std::isnan(value)) return "NaN";
    return value > 0 ? "Infinity" : "-Infinity";
}

/// At most `digits` significant digits, but never a zero in place of a known digit before the point.
std::string Plain(double value, int digits) {
    if (!std::isfinite(value)) return Special(value);
    if (value == 0) return "0";
    // The places that leave `digits` significant ones: 1234.5 with 7 has its first digit at 10^3,
    // so 7 - 1 - 3 = 3, giving "1234.500" and then "1234.5".
    int places = digits - 1 - static_cast<int>(std::floor(std::log10(std::abs(value))));
    if (places <= 0) return fmt::format("{:.0f}", value);
    std::string text = fmt::format("{:.{}f}", value, places);
    // There is a point here, as `places` is positive, so zeros of the whole part are never
    // reached.
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.') text.pop_back();
    return text;
}

// Keeps the value's own type: 0.1f widened to double would need "0.10000000149011612" to read
// back.
template <class T>
std::string Shortest(T value) {
    if (!std::isfinite(value)) return Special(value);
    if (value == 0) return "0";
    char buffer[400]; // the smallest double takes 327 characters
    return {buffer, std::to_chars(buffer, std::end(buffer), value, std::chars_format::fixed).ptr};
}

std::optional<Digits> ReadDigits(std::string_view number) {
    Digits digits;
    digits.negative = number.starts_with('-');
    if (digits.negative) number.remove_prefix(1);
    size_t point = std::min(number.find('.'), number.size());
    digits.whole = number.substr(0, point);
    // Without a point, `point` is the size, and one more would make substr throw.
    digits.fraction = number.substr(std::min(point + 1, number.size()));
    auto onlyDigits = [](const std::string& text) { return text.find_first_not_of("0123456789") == text.npos; };
    if (digits.whole.empty() || !onlyDigits(digits.whole) || !onlyDigits(digits.fraction)) return {};
    return digits;
}

void Round(Digits& digits, size_t places) {
    if (digits.fraction.size() <= places) return;
    bool up = digits.fraction[places] >= '5';
    digits.fraction.resize(places);
    if (!up) return;
    // Carries from the last kept digit into the whole part: 9.996 to 2 places has "99" and "9"
    // turn to zeros, and the 1 put in front makes 10.00.
    for (std::string* part : {&digits.fraction, &digits.whole}) {
        for (auto digit = part->rbegin(); digit != part->rend(); ++digit) {
            if (*digit != '9') {
                ++*digit;
                return;
            }
            *digit = '0';
        }
    }
    digits.whole.insert(0, 1, '1');
}

bool IsGeneral(std::string_view format) { return format == "G" || format == "G0" || format == "g" || format == "g0"; }

/// "N2", "f0"; two decimals when none are named.
std::optional<Layout> StandardLayout(std::string_view format) {
    // Clearing this bit makes a small letter a capital one.
    char letter = format[0] & ~0x20;
    size_t places = 2;
    if (letter != 'N' && letter != 'F') return {};
    if (format.size() > 1) {
        auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), places);
        if (error != std::errc() || end != format.data() + format.size() || places > 99) return {};
    }
    return Layout{.fractionDigits = places, .places = places, .groups = letter == 'N'};
}

/// "0.00", "#,##0 points"
std::optional<Layout> PatternLayout(std::string_view format) {
    size_t begin = format.find_first_of("0#");
    if (begin == format.npos) return {};
    if (begin > 0 && format[begin - 1] == '.') --begin;
    // Points and commas at the end of the pattern go to the text after it: "0." has the pattern
    // "0" and prints its point even for whole numbers.
    size_t end = std::min(format.find_first_not_of("0#,.", begin), format.size());
    while (format[end - 1] == ',' || format[end - 1] == '.') --end;
    std::string_view pattern = format.substr(begin, end - begin);
    std::string_view whole = pattern.substr(0, pattern.find('.'));
    std::string_view fraction = pattern.substr(whole.size());
    Layout layout{.before = format.substr(0, begin), .after = format.substr(end)};
    layout.wholeDigits = std::ranges::count(whole, '0');
    layout.fractionDigits = std::ranges::count(fraction, '0');
    layout.places = layout.fractionDigits + std::ranges::count(fraction, '#');
    layout.groups = whole.find(',') != whole.npos;
    return layout;
}

std::string Write(Digits digits, const Layout& layout) {
    Round(digits, layout.places);
    std::string& whole = digits.whole;
    std::string& fraction = digits.fraction;
    // Zeros at both ends go first and come back only up to the layout's minimum, so 0.5 by "#.##"
    // gives ".5" and by "0.00" gives "0.50".
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    fraction.erase(fraction.find_last_not_of('0') + 1);
    // Taken after rounding, so -0.001 by "0.00" gives "0.00" without a minus.
    bool isZero = whole.empty() && fraction.empty();
    if (whole.size() < layout.wholeDigits) whole.insert(0, layout.wholeDigits - whole.size(), '0');
    if (fraction.size() < layout.fractionDigits) fraction.resize(layout.fractionDigits, '0');
    if (layout.groups) {
        // From the right, so each comma leaves the places still to come alone: 1234567 gets one at
        // 4, then at 1.
        for (size_t i = whole.size(); i > 3; i -= 3) whole.insert(i - 3, 1, ',');
    }
    return fmt::format("{}{}{}{}{}{}", digits.negative && !isZero ? "-" : "", layout.before, whole,
                       fraction.empty() ? "" : ".", fraction, layout.after);
}

}

TextArg::TextArg(float value) : text(Plain(value, 7)), isNumber(true) {}
TextArg::TextArg(double value) : text(Plain(value, 15)), isNumber(true) {}

bool TextArg::LooksLikeNumber(std::string_view text) { return ReadDigits(text).has_value(); }

std::string ToText(const TextArg& value, std::string_view format) {
    if (!value.isNumber || format.empty() || IsGeneral(format)) return value.text;
    auto digits = ReadDigits(value.text);
    auto layout = StandardLayout(format);
    if (!layout) layout = PatternLayout(format);
    return digits && layout ? Write(std::move(*digits), *layout) : value.text;
}

std::string RoundTripText(float value) { return Shortest(value); }
std::string RoundTripText(double value) { return Shortest(value); }

}

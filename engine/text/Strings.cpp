/*
 * Changes case, compares, trims, splits and strips texts, taken as UTF-8. Case work goes through
 * Map, code point by code point, and the searches that ignore case compare upper-case copies. Both
 * public splits and Replace rest on the private Split, whose flag says whether empty parts are
 * kept.
 */
#include "engine/text/Strings.h"

#include <locale.h>
#include <wctype.h>

#include <algorithm>

#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr std::string_view whiteSpace = " \t\n\v\f\r";

using CaseMap = wint_t (*)(wint_t, locale_t);

/// By Unicode's rules without those of any language; a system that lacks them maps ASCII only.
char32_t Map(char32_t point, CaseMap map) {
    if (point < 128) { // nearly all of them
        bool toUpper = map == towupper_l;
        // Below the first letter the unsigned subtraction wraps to a huge number, so one
        // comparison checks both ends; flipping the bit of value 32 turns 'a' (97) into 'A' (65).
        return point - (toUpper ? 'a' : 'A') < 26 ? point ^ 32 : point;
    }
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    static const locale_t locale = unicode ? unicode : newlocale(LC_CTYPE_MASK, "C", nullptr);
    return map(point, locale);
}

std::string Map(std::string_view text, CaseMap map) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        std::string_view before = text;
        char32_t point = TakeCodePoint(text), mapped = Map(point, map);
        // Unchanged points are copied as the bytes they came from, not encoded anew.
        if (mapped == point) {
            result += before.substr(0, before.size() - text.size());
        } else {
            AppendUtf8(result, mapped);
        }
    }
    return result;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, bool keepEmpty) {
    std::vector<std::string> parts;
    while (true) {
        // Finding an empty separator would succeed at 0 and take nothing away, so the loop would
        // never end; the text stays one part instead.
        size_t end = separator.empty() ? text.npos : text.find(separator);
        std::string_view part = text.substr(0, end);
        if (keepEmpty || !part.empty()) parts.emplace_back(part);
        if (end == text.npos) return parts;
        text.remove_prefix(end + separator.size());
    }
}

}

std::string ToUpper(std::string_view text) { return Map(text, towupper_l); }
std::string ToLower(std::string_view text) { return Map(text, towlower_l); }

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    // Goes by code points, not bytes, since the two cases of a letter may differ in length; both
    // texts must run out together.
    while (!a.empty() && !b.empty()) {
        if (Map(TakeCodePoint(a), towupper_l) != Map(TakeCodePoint(b), towupper_l)) return false;
    }
    return a.empty() && b.empty();
}

bool ContainsIgnoreCase(std::string_view text, std::string_view part) { return Contains(ToUpper(text), ToUpper(part)); }

bool StartsWithIgnoreCase(std::string_view text, std::string_view start) {
    return ToUpper(text).starts_with(ToUpper(start));
}

bool EndsWithIgnoreCase(std::string_view text, std::string_view end) { return ToUpper(text).ends_with(ToUpper(end)); }

std::string_view TrimView(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(whiteSpace), text.size()));
    // For white space alone the last position is npos, and npos + 1 is 0, so the result is empty.
    return text.substr(0, text.find_last_not_of(whiteSpace) + 1);
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
    return Join(Split(text, from, true), to);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    return Split(text, separator, true);
}

std::vector<std::string> SplitNonEmpty(std::string_view text, std::string_view separator) {
    return Split(text, separator, false);
}

std::string StripTags(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        size_t open = text.find('<');
        result += text.substr(0, open);
        if (open == text.npos) break;
        text.remove_prefix(open);
        size_t end = text.find_first_of(">\n");
        // No ">" before the line ends: the "<" is plain text, and only it is taken away, so "a <
        // b" stays whole.
        if (end == text.npos || text[end] == '\n') {
            result += '<';
            end = 0;
        }
        text.remove_prefix(end + 1);
    }
    return result;
}

}

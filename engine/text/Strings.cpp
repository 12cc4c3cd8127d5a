#include "engine/text/Strings.h"

#include <locale.h>
#include <wctype.h>

#include <algorithm>

#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr std::string_view whiteSpace = " \t\n\v\f\r";

/// The case rules of Unicode without those of any language.
locale_t InvariantLocale() {
    static locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return locale;
}

std::string MapCase(std::string_view text, char first, char last, wint_t (*map)(wint_t, locale_t)) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        auto byte = static_cast<unsigned char>(text[0]);
        if (byte < 0x80) {
            result += text[0] >= first && text[0] <= last ? static_cast<char>(text[0] ^ 0x20) : text[0];
            text.remove_prefix(1);
            continue;
        }
        std::string_view before = text;
        char32_t point = TakeCodePoint(text);
        char32_t mapped = InvariantLocale() ? map(point, InvariantLocale()) : point;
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
        size_t end = separator.empty() ? text.npos : text.find(separator);
        std::string_view part = text.substr(0, end);
        if (keepEmpty || !part.empty()) parts.emplace_back(part);
        if (end == text.npos) return parts;
        text.remove_prefix(end + separator.size());
    }
}

}

std::string ToUpper(std::string_view text) { return MapCase(text, 'a', 'z', towupper_l); }
std::string ToLower(std::string_view text) { return MapCase(text, 'A', 'Z', towlower_l); }

bool EqualsIgnoreCase(std::string_view a, std::string_view b) { return a == b || ToUpper(a) == ToUpper(b); }

bool ContainsIgnoreCase(std::string_view text, std::string_view part) { return Contains(ToUpper(text), ToUpper(part)); }

bool StartsWithIgnoreCase(std::string_view text, std::string_view start) {
    return ToUpper(text).starts_with(ToUpper(start));
}

bool EndsWithIgnoreCase(std::string_view text, std::string_view end) { return ToUpper(text).ends_with(ToUpper(end)); }

std::string Trim(std::string_view text) {
    size_t first = text.find_first_not_of(whiteSpace);
    if (first == text.npos) return "";
    return std::string(text.substr(first, text.find_last_not_of(whiteSpace) - first + 1));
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
        if (end == text.npos || text[end] == '\n') {
            result += '<';
            end = 0;
        }
        text.remove_prefix(end + 1);
    }
    return result;
}

}

#pragma once
// What the game does with texts, in the invariant culture.

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/ToText.h"

namespace engine {

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

bool EqualsIgnoreCase(std::string_view a, std::string_view b);
bool ContainsIgnoreCase(std::string_view text, std::string_view part);
bool StartsWithIgnoreCase(std::string_view text, std::string_view start);
bool EndsWithIgnoreCase(std::string_view text, std::string_view end);
inline bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

/// Without white space at both ends.
std::string_view TrimView(std::string_view text);
inline std::string Trim(std::string_view text) { return std::string(TrimView(text)); }

/// Every occurrence of `from`, which must not be empty, replaced by `to`.
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

/// Keeps empty parts; an empty text has one part.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::vector<std::string> SplitNonEmpty(std::string_view text, std::string_view separator);

template <class Parts>
std::string Join(const Parts& parts, std::string_view separator) {
    std::string result;
    bool first = true;
    for (const auto& part : parts) {
        if (!first) result += separator;
        result += ToText(part);
        first = false;
    }
    return result;
}

/// Rich text without its tags: drops every shortest run from "<" to ">" on one line.
std::string StripTags(std::string_view text);

}

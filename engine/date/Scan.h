#pragma once
// Steps through a date or duration text; for the source files of this folder.

#include <optional>
#include <string_view>

namespace engine {

inline bool TakeChar(std::string_view& text, char expected) {
    if (!text.starts_with(expected)) return false;
    text.remove_prefix(1);
    return true;
}

/// Takes as many digits as there are, up to `most` (9 or fewer); none when there are fewer than `least`.
inline std::optional<int> TakeNumber(std::string_view& text, size_t least, size_t most) {
    size_t count = 0;
    int value = 0;
    for (; count < most && count < text.size() && text[count] >= '0' && text[count] <= '9'; ++count) {
        value = value * 10 + (text[count] - '0');
    }
    if (count < least) return {};
    text.remove_prefix(count);
    return value;
}

/// Takes the digits behind a decimal point as ticks (seven digits).
inline std::optional<int> TakeFraction(std::string_view& text, size_t least, size_t most) {
    size_t before = text.size();
    auto value = TakeNumber(text, least, most);
    if (!value) return {};
    for (size_t count = before - text.size(); count < 7; ++count) *value *= 10;
    return value;
}

}

/*
 * Converts between UTF-8 and UTF-16 and compares UTF-8 texts in the order of their UTF-16 units.
 * Utf8Length judges the bytes; TakeCodePoint relies on it and shortens the view from the front,
 * and ToUtf16 repeats that until the view is empty. The other way, ToUtf8 joins surrogate pairs
 * and passes each code point to AppendUtf8. Broken input turns into the replacement character in
 * both directions, so a conversion has no failure to report.
 */
#include "engine/text/Unicode.h"

#include <algorithm>
#include <cstdint>

namespace engine {

namespace {

bool IsHighSurrogate(char16_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
bool IsLowSurrogate(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

}

size_t Utf8Length(std::string_view text) {
    if (text.empty()) return 0;
    auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
    uint8_t first = byte(0);
    if (first < 0x80) return 1;
    size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // The size check has to come before the loop, which reads up to `length` bytes.
    if (first < 0xC2 || first > 0xF4 || text.size() < length) return 0;
    for (size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80) return 0;
    }

    // Longer than needed, half of a surrogate pair, or beyond the last character.
    uint8_t second = byte(1);
    if (first == 0xE0 && second < 0xA0) return 0;
    if (first == 0xED && second > 0x9F) return 0;
    if (first == 0xF0 && second < 0x90) return 0;
    if (first == 0xF4 && second > 0x8F) return 0;
    return length;
}

char32_t TakeCodePoint(std::string_view& text) {
    // Indexed by length; entry 0 only fills the place, as a length of 0 takes the replacement
    // character.
    static constexpr uint8_t firstByteBits[] = {0, 0x7F, 0x1F, 0x0F, 0x07};
    size_t length = Utf8Length(text);
    char32_t point = length == 0 ? ReplacementCharacter : text[0] & firstByteBits[length];
    for (size_t i = 1; i < length; ++i) point = point << 6 | (text[i] & 0x3F);
    // A broken byte has length 0 but is still removed, or ToUtf16 would never come to an end.
    text.remove_prefix(std::max<size_t>(length, 1));
    return point;
}

void AppendUtf8(std::string& text, char32_t point) {
    auto append = [&](char32_t byte) { text += static_cast<char>(byte); };
    if (point < 0x80) return append(point);
    if (point < 0x800) {
        append(0xC0 | (point >> 6));
    } else if (point < 0x10000) {
        append(0xE0 | (point >> 12));
        append(0x80 | ((point >> 6) & 0x3F));
    } else {
        append(0xF0 | (point >> 18));
        append(0x80 | ((point >> 12) & 0x3F));
        append(0x80 | ((point >> 6) & 0x3F));
    }
    append(0x80 | (point & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    // Enough for any input: 1 to 3 bytes give one unit, 4 bytes give two.
    result.reserve(text.size());
    while (!text.empty()) {
        char32_t point = TakeCodePoint(text);
        if (point < 0x10000) {
            result += static_cast<char16_t>(point);
        } else {
            // 0xD7C0 is 0xD800 less 0x10000 >> 10, which takes off the offset of the pairs in the
            // same step. U+1F600 gives 0xD7C0 + 0x7D = 0xD83D, then 0xDC00 + 0x200 = 0xDE00.
            result += static_cast<char16_t>(0xD7C0 + (point >> 10));
            result += static_cast<char16_t>(0xDC00 + (point & 0x3FF));
        }
    }
    return result;
}

std::string ToUtf8(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t point = text[i];
        if (IsHighSurrogate(text[i]) && i + 1 < text.size() && IsLowSurrogate(text[i + 1])) {
            // The increment uses up the low half too, so the loop doesn't meet it again as a lone
            // one.
            point = 0x10000 + ((point - 0xD800) << 10) + (text[++i] - 0xDC00);
        } else if (IsHighSurrogate(text[i]) || IsLowSurrogate(text[i])) {
            point = ReplacementCharacter;
        }
        AppendUtf8(result, point);
    }
    return result;
}

// UTF-8 bytes order like code points. UTF-16 differs in one place: U+E000 to U+FFFF (lead bytes EE and EF) come after
// the surrogate pairs (lead bytes F0 to F4).
bool OrdinalLess(std::string_view a, std::string_view b) {
    auto rank = [](char c) {
        auto byte = static_cast<unsigned char>(c);
        // Lifts EE and EF to FE and FF, above F4; all other bytes keep their order.
        return byte == 0xEE || byte == 0xEF ? byte + 0x10 : byte;
    };
    return std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end(),
                                        [&](char x, char y) { return rank(x) < rank(y); });
}

}

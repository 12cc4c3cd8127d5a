/*
 * Measures and writes single UTF-8 characters. Utf8Length looks only at the start of the text and
 * gives 0 when that is empty, cut off or malformed. AppendUtf8 expects a code point of at most
 * 0x10FFFF.
 */
#include "engine/data/Utf8.h"

namespace engine {

size_t Utf8Length(std::string_view text) {
    if (text.empty()) return 0;
    auto byte = [&](size_t i) { return uint8_t(text[i]); };
    uint8_t first = byte(0);
    if (first < 0x80) return 1;
    size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // Bytes 0x80 to 0xBF only continue a character, and 0xC0 and 0xC1 could only begin overlong
    // forms.
    if (first < 0xC2 || first > 0xF4 || text.size() < length) return 0;
    for (size_t i = 1; i < length; ++i)
        if ((byte(i) & 0xC0) != 0x80) return 0;

    // Longer than needed, half of a surrogate pair, or beyond the last character.
    uint8_t second = byte(1);
    if (first == 0xE0 && second < 0xA0) return 0;
    if (first == 0xED && second > 0x9F) return 0;
    if (first == 0xF0 && second < 0x90) return 0;
    if (first == 0xF4 && second > 0x8F) return 0;
    return length;
}

void AppendUtf8(std::string& text, uint32_t codePoint) {
    auto tail = [&](int shift) { text += char(0x80 | (codePoint >> shift & 0x3F)); };
    if (codePoint < 0x80) {
        text += char(codePoint);
    } else if (codePoint < 0x800) {
        text += char(0xC0 | codePoint >> 6), tail(0);
    } else if (codePoint < 0x10000) {
        // For example, 0x20AC becomes E2 82 AC.
        text += char(0xE0 | codePoint >> 12), tail(6), tail(0);
    } else {
        text += char(0xF0 | codePoint >> 18), tail(12), tail(6), tail(0);
    }
}

}

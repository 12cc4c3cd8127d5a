#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr char32_t replacement = 0xFFFD;

bool IsHighSurrogate(char16_t unit) { return unit >= 0xD800 && unit < 0xDC00; }
bool IsLowSurrogate(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

/// The number of bytes that a lead byte announces; 0 when it can't lead.
size_t SequenceLength(unsigned char lead) {
    if (lead < 0x80) return 1;
    if (lead >= 0xC2 && lead < 0xE0) return 2;
    if (lead >= 0xE0 && lead < 0xF0) return 3;
    if (lead >= 0xF0 && lead < 0xF5) return 4;
    return 0;
}

/// The code point of a whole sequence, or the replacement for one that is overlong, a surrogate or out of range.
char32_t Decode(std::string_view sequence) {
    static constexpr unsigned char leadMask[] = {0, 0x7F, 0x1F, 0x0F, 0x07};
    static constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    char32_t point = static_cast<unsigned char>(sequence[0]) & leadMask[sequence.size()];
    for (char byte : sequence.substr(1)) {
        if ((byte & 0xC0) != 0x80) return replacement;
        point = (point << 6) | (byte & 0x3F);
    }
    bool valid = point >= smallest[sequence.size()] && point <= 0x10FFFF && (point < 0xD800 || point > 0xDFFF);
    return valid ? point : replacement;
}

}

char32_t TakeCodePoint(std::string_view& text) {
    size_t length = SequenceLength(static_cast<unsigned char>(text[0]));
    char32_t point = length == 0 || length > text.size() ? replacement : Decode(text.substr(0, length));
    bool broken = point == replacement && !text.starts_with("\xEF\xBF\xBD");
    text.remove_prefix(broken ? 1 : length);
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
    result.reserve(text.size());
    while (!text.empty()) {
        char32_t point = TakeCodePoint(text);
        if (point < 0x10000) {
            result += static_cast<char16_t>(point);
        } else {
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
            point = 0x10000 + ((point - 0xD800) << 10) + (text[++i] - 0xDC00);
        } else if (IsHighSurrogate(text[i]) || IsLowSurrogate(text[i])) {
            point = replacement;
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
        return byte == 0xEE || byte == 0xEF ? byte + 0x10 : byte;
    };
    return std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end(),
                                        [&](char x, char y) { return rank(x) < rank(y); });
}

}

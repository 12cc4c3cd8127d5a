#pragma once
// Between UTF-8, which all texts of the program are, and UTF-16 code units, which peers count and order by.

#include <string>
#include <string_view>

namespace engine {

/// Takes the next code point off the front of `text`. A broken byte is taken alone and gives U+FFFD.
char32_t TakeCodePoint(std::string_view& text);

void AppendUtf8(std::string& text, char32_t codePoint);

/// What can't be represented (broken bytes, half a surrogate pair) becomes U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

/// Orders by UTF-16 code units, whatever the language.
bool OrdinalLess(std::string_view a, std::string_view b);

}

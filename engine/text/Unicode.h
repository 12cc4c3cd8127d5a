#pragma once
// Between UTF-8, which all texts of the program are, and UTF-16 code units, which peers count and order by.

#include <string>
#include <string_view>

namespace engine {

/// Stands for what can't be represented: broken bytes, half a surrogate pair.
inline constexpr char32_t ReplacementCharacter = 0xFFFD;

/// The bytes of the character that the text begins with: 1 to 4, or 0 when it is no correct UTF-8.
size_t Utf8Length(std::string_view text);

/// Takes the next character off the front of the text; a broken byte is taken alone, as the replacement character.
char32_t TakeCodePoint(std::string_view& text);

void AppendUtf8(std::string& text, char32_t codePoint);

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

/// Orders by UTF-16 code units, whatever the language.
bool OrdinalLess(std::string_view a, std::string_view b);

}

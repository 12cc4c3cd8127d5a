#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// The bytes of the character that the text begins with: 1 to 4, or 0 when it is no correct UTF-8.
size_t Utf8Length(std::string_view text);

void AppendUtf8(std::string& text, uint32_t codePoint);

/// Stands for what can't be shown.
inline constexpr uint32_t ReplacementCharacter = 0xFFFD;

}

#pragma once

namespace engine {

/// Two of these in a row are the flag of the country that they spell.
inline bool IsFlagLetter(char32_t code) { return code >= 0x1F1E6 && code <= 0x1F1FF; }

/// Only changes the emoji before it: joiners, variants and skin tones.
inline bool IsEmojiModifier(char32_t code) {
    return code == 0x200D || code == 0xFE0E || code == 0xFE0F || (code >= 0x1F3FB && code <= 0x1F3FF);
}

/// Lies in one of the blocks of pictures and symbols.
inline bool IsEmoji(char32_t code) {
    return (code >= 0x1F000 && code <= 0x1FAFF) || (code >= 0x2600 && code <= 0x27BF) ||
           (code >= 0x231A && code <= 0x23FF) || (code >= 0x2B50 && code <= 0x2B55);
}

}

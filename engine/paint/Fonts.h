#pragma once

#include <SDL2/SDL_ttf.h>

#include <map>
#include <string>

#include "engine/picture/Bitmap.h"
#include "engine/ui/RichText.h"

namespace engine {

/// Draws letters and emoji with the machine's fonts, which it opens when they are first needed.
class Fonts {
public:
    struct Letter {
        /// White, with an empty pixel all around.
        Bitmap picture;
        /// Pixels from the upper edge to the baseline, and from this letter to the next.
        int ascent = 0, advance = 0;
    };

    Fonts() { TTF_Init(); }
    Fonts(const Fonts&) = delete;
    ~Fonts();

    /// From the first font that has it; a question mark when none has. Throws when no font is installed.
    Letter Draw(char32_t code, int size, RichText::Style style);
    /// A square picture of an emoji in its colours, or of any other sign in white.
    Bitmap DrawSign(const std::string& text);

private:
    /// Null when it isn't installed.
    TTF_Font* Open(const char* file);

    std::map<std::string, TTF_Font*> fonts_;
};

}

#pragma once

#include <map>

#include "engine/paint/Brush.h"
#include "engine/paint/Fonts.h"

namespace engine {

/// Keeps the letters of all sizes and styles in one texture, so that a text is painted in one call. When it is full it
/// begins anew.
class LetterSheet {
public:
    struct Letter {
        Span uv;
        /// In pixels, as seen from where the letter begins on the baseline.
        Span box;
        float advance = 0;
    };

    LetterSheet(SDL_Renderer& renderer, Brush& brush, Fonts& fonts);

    /// Holds until the next call.
    const Letter& Find(char32_t code, int size, RichText::Style style);
    SDL_Texture* Texture() const { return texture_.get(); }

private:
    void Clear();
    SDL_Rect MakeRoom(int width, int height);

    Brush& brush_;
    Fonts& fonts_;
    SdlPtr<SDL_Texture> texture_;
    std::map<std::tuple<char32_t, int, bool, bool>, Letter> letters_;
    /// What is used of the row that is being filled.
    SDL_Rect row_{};
};

}

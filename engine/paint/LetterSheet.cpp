/*
 * Draws letters on demand into one square texture and tells where each lies there. Find answers
 * from the map if it can; otherwise Fonts draws the picture, MakeRoom places it in rows from left
 * to right, and it is uploaded. When no row has room left, the brush is flushed and both the
 * texture and the map are emptied, so a letter found earlier no longer holds.
 */
#include "engine/paint/LetterSheet.h"

namespace engine {

namespace {

constexpr int Side = 2048;

}

LetterSheet::LetterSheet(SDL_Renderer& renderer, Brush& brush, Fonts& fonts)
    : brush_(brush),
      fonts_(fonts),
      texture_(Own(SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, Side, Side))) {
    SDL_SetTextureBlendMode(Texture(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(Texture(), SDL_ScaleModeLinear);
    Clear();
}

/// A turned letter also takes a little of what lies around it, which must be nothing.
void LetterSheet::Clear() {
    letters_.clear();
    row_ = {};
    SDL_UpdateTexture(Texture(), nullptr, Bitmap(Side, Side).Data(), Side * 4);
}

const LetterSheet::Letter& LetterSheet::Find(char32_t code, int size, RichText::Style style) {
    std::tuple key(code, size, style.bold, style.italic);
    if (auto known = letters_.find(key); known != letters_.end()) return known->second;
    auto [picture, ascent, advance] = fonts_.Draw(code, size, style);
    SDL_Rect spot = MakeRoom(picture.Width(), picture.Height());
    // An empty picture uploads nothing, but its letter is still kept for the advance.
    if (picture.Area() > 0) SDL_UpdateTexture(Texture(), &spot, picture.Data(), spot.w * 4);
    // Rows are counted from the top, while a Span's y runs upwards: a spot at y 0 with height 20
    // becomes 2028 to 2048.
    Span onSheet{{spot.x, Side - spot.y - spot.h}, {spot.x + spot.w, Side - spot.y}};
    Span box{{-1, ascent - spot.h}, {spot.w - 1, ascent}};
    return letters_[key] = {onSheet * Vec2(1.0f / Side), box, static_cast<float>(advance)};
}

SDL_Rect LetterSheet::MakeRoom(int width, int height) {
    if (row_.w + width > Side) row_ = {0, row_.y + row_.h, 0, 0};
    if (row_.y + height > Side) {
        brush_.Flush(); // what waits there still shows the old letters
        Clear();
    }
    // Read only now, because a new row or a clearing moves row_.
    SDL_Rect spot{row_.w, row_.y, width, height};
    row_.w += width;
    row_.h = std::max(row_.h, height);
    return spot;
}

}

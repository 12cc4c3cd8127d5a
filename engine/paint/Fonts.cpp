#include "engine/paint/Fonts.h"

#include "engine/paint/Sdl.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

/// Its letters are exactly as wide as labels measure them.
constexpr const char* MainFont = "inconsolata/Inconsolata.otf";
constexpr const char* SignFont = "dejavu/DejaVuSans-Bold.ttf";
constexpr const char* LetterFonts[] = {MainFont, "dejavu/DejaVuSansMono.ttf", SignFont,
                                       "droid/DroidSansFallbackFull.ttf"};
constexpr const char* EmojiFont = "noto/NotoColorEmoji.ttf";
/// The only size that the emoji font has.
constexpr int SignSize = 109;

constexpr SDL_Color White{255, 255, 255, 255};
constexpr Pixel Clear{255, 255, 255, 0};

/// A part of what was drawn, in the middle of an empty picture.
Bitmap Framed(const SDL_Surface& drawn, SDL_Rect part, int width, int height) {
    Bitmap picture(width, height, Clear);
    if (SDL_RectEmpty(&part)) return picture;
    auto* from = static_cast<const uint8_t*>(drawn.pixels) + part.y * drawn.pitch + part.x * 4;
    SDL_ConvertPixels(part.w, part.h, drawn.format->format, from, drawn.pitch, SDL_PIXELFORMAT_RGBA32,
                      &picture.At((width - part.w) / 2, (height - part.h) / 2), width * 4);
    return picture;
}

/// Without the empty rows and columns around it.
SDL_Rect InkOf(const SDL_Surface& drawn) {
    int left = drawn.w, right = 0, top = drawn.h, bottom = 0;
    for (int y = 0; y < drawn.h; ++y) {
        auto* row = static_cast<const uint32_t*>(drawn.pixels) + y * drawn.pitch / 4;
        for (int x = 0; x < drawn.w; ++x) {
            if (!(row[x] & drawn.format->Amask)) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    }
    return {left, top, right - left, bottom - top};
}

}

Fonts::~Fonts() {
    for (auto& [file, font] : fonts_) TTF_CloseFont(font);
    TTF_Quit();
}

TTF_Font* Fonts::Open(const char* file) {
    auto [font, isNew] = fonts_.try_emplace(file);
    if (isNew) font->second = TTF_OpenFont(fmt::format("/usr/share/fonts/truetype/{}", file).c_str(), SignSize);
    return font->second;
}

TTF_Font* Fonts::FontFor(char32_t code) {
    if (!Open(MainFont)) throw std::runtime_error(fmt::format("The font {} is missing: run scripts/setup.", MainFont));
    for (const char* file : LetterFonts)
        if (TTF_Font* font = Open(file); font && TTF_GlyphIsProvided32(font, code)) return font;
    return Open(SignFont) ? Open(SignFont) : Open(MainFont);
}

Fonts::Letter Fonts::Draw(char32_t code, int size, RichText::Style style) {
    TTF_Font* font = FontFor(code);
    TTF_SetFontSize(font, size);
    TTF_SetFontStyle(font, TTF_STYLE_NORMAL);
    int advance = 0;
    TTF_GlyphMetrics32(font, code, nullptr, nullptr, nullptr, nullptr, &advance);
    TTF_SetFontStyle(font, (style.bold ? TTF_STYLE_BOLD : 0) | (style.italic ? TTF_STYLE_ITALIC : 0));
    SdlPtr<SDL_Surface> drawn(TTF_RenderGlyph32_Blended(font, code, White));
    if (!drawn) return {};
    return {Framed(*drawn, {0, 0, drawn->w, drawn->h}, drawn->w + 2, drawn->h + 2), TTF_FontAscent(font) + 1, advance};
}

Bitmap Fonts::DrawSign(const std::string& text) {
    std::string_view rest = text;
    char32_t first = rest.empty() ? 0 : TakeCodePoint(rest);
    TTF_Font* font = Open(EmojiFont);
    // The emoji font has digits too, as parts of key caps; U+FE0E asks for the plain form.
    bool isEmoji = font && first > 0x7F && TTF_GlyphIsProvided32(font, first) && !rest.starts_with("\uFE0E");
    if (!isEmoji) {
        font = Open(SignFont) ? Open(SignFont) : FontFor(first);
        TTF_SetFontSize(font, SignSize);
        TTF_SetFontStyle(font, TTF_STYLE_NORMAL);
    }
    SdlPtr<SDL_Surface> drawn(TTF_RenderUTF8_Blended(font, text.c_str(), White));
    if (!drawn) return {};
    SDL_Rect ink = isEmoji ? SDL_Rect{0, 0, drawn->w, drawn->h} : InkOf(*drawn);
    int side = std::max({ink.w, ink.h, SignSize});
    return Framed(*drawn, ink, side, side);
}

}

/*
 * Renders single letters and signs into pictures with SDL_ttf. `Open` loads a font once and keeps
 * it in a map that both ways of drawing share. `Draw` takes the first face that has the letter and
 * sets size and style anew on each call, since the font still has those of the letter before.
 * `DrawSign` counts on its two fonts keeping the size they were opened with, so neither may be
 * listed in `Faces`.
 */
#include "engine/paint/Fonts.h"

#include "engine/paint/Sdl.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr const char* NoFonts = "The fonts are missing: run scripts/setup.";
constexpr const char* SignFont = "dejavu/DejaVuSans-Bold.ttf";
constexpr const char* EmojiFont = "noto/NotoColorEmoji.ttf";
/// The only size that the emoji font has.
constexpr int SignSize = 109;

struct Face {
    // Relative to the folder in `Open`, which is why fonts elsewhere begin with `..`.
    const char* file;
    /// At 72 a point is a pixel. Less makes wider letters as narrow as labels measure them.
    unsigned dpi;
    bool onlyForBold = false;
};
// In order of preference. A bold letter that the first face lacks comes from a later one at its
// usual weight, because `Draw` sets no style but italic.
constexpr Face Faces[] = {{"../opentype/dosis/Dosis-ExtraBold.otf", 72, true},
                          {"../opentype/dosis/Dosis-SemiBold.otf", 72},
                          {"inconsolata/Inconsolata.otf", 72},
                          {"dejavu/DejaVuSansMono.ttf", 60},
                          {"dejavu/DejaVuSans.ttf", 60},
                          {"droid/DroidSansFallbackFull.ttf", 66}};

// Tinting multiplies, so white letters can take on any colour when they are painted.
constexpr SDL_Color White{255, 255, 255, 255};
constexpr Pixel Clear{255, 255, 255, 0};
constexpr Pixel Rim{50, 28, 14, 255};
constexpr int RimStrength = 230, RimRoom = 6;

/// A part of what was drawn, in the middle of an empty picture.
Bitmap Framed(const SDL_Surface& drawn, SDL_Rect part, int width, int height) {
    Bitmap picture(width, height, Clear);
    if (SDL_RectEmpty(&part)) return picture;
    auto* from = static_cast<const uint8_t*>(drawn.pixels) + part.y * drawn.pitch + part.x * 4;
    // Writes straight into the picture's memory, so the part must not be larger than the picture.
    SDL_ConvertPixels(part.w, part.h, drawn.format->format, from, drawn.pitch, SDL_PIXELFORMAT_RGBA32,
                      &picture.At((width - part.w) / 2, (height - part.h) / 2), width * 4);
    return picture;
}

/// Like a sticker: a dark rim that lets it stand out on a ground of its own colour. The picture has room for it.
void AddRim(Bitmap& picture) {
    constexpr int Side = 6, Slant = 4;
    constexpr std::pair<int, int> Ways[] = {{Side, 0},      {-Side, 0},      {0, Side},       {0, -Side},
                                            {Slant, Slant}, {-Slant, Slant}, {Slant, -Slant}, {-Slant, -Slant}};
    // Neighbours are read from a copy, or the rim would go on growing out of rim pixels that were
    // just painted.
    const Bitmap inner = picture;
    // Stays `Side` pixels away from the edges, so that each neighbour looked up lies within the
    // picture.
    for (int y = Side; y < picture.Height() - Side; ++y)
        for (int x = Side; x < picture.Width() - Side; ++x) {
            int around = 0;
            for (auto [right, down] : Ways) around = std::max<int>(around, inner.At(x + right, y + down).a);
            const Pixel& own = inner.At(x, y);
            // The rim fills only what the pixel itself leaves open. Beside an opaque neighbour, a
            // clear pixel gets a rim of 230; one with opacity 128 gets 230 * 127 / 255 = 114 and
            // ends at 242. The sum can't pass 255.
            const int rim = around * RimStrength / 255 * (255 - own.a) / 255, alpha = own.a + rim;
            if (rim == 0) continue;
            auto mix = [&](uint8_t color, uint8_t dark) {
                return static_cast<uint8_t>((color * own.a + dark * rim) / alpha);
            };
            picture.At(x, y) = {mix(own.r, Rim.r), mix(own.g, Rim.g), mix(own.b, Rim.b), static_cast<uint8_t>(alpha)};
        }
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
    // Without any ink the bounds stay crossed and the width is negative. `Framed` takes that for
    // an empty part and leaves the picture clear.
    return {left, top, right - left, bottom - top};
}

}

Fonts::~Fonts() {
    // Fonts have to be closed while the library is still running.
    for (auto& [file, font] : fonts_) TTF_CloseFont(font);
    TTF_Quit();
}

TTF_Font* Fonts::Open(const char* file) {
    auto [font, isNew] = fonts_.try_emplace(file);
    // A null for a missing file stays in the map too, so the disk is asked only once.
    if (isNew) font->second = TTF_OpenFont(fmt::format("/usr/share/fonts/truetype/{}", file).c_str(), SignSize);
    return font->second;
}

Fonts::Letter Fonts::Draw(char32_t code, int size, RichText::Style style) {
    const Face* face = std::ranges::find_if(Faces, [&](const Face& candidate) {
        TTF_Font* font = style.bold || !candidate.onlyForBold ? Open(candidate.file) : nullptr;
        return font && TTF_GlyphIsProvided32(font, code);
    });
    if (face == std::end(Faces)) {
        // Ends the recursion below: when even the question mark is missing, there is nothing left
        // to fall back on.
        if (code == U'?') throw std::runtime_error(NoFonts);
        return Draw(U'?', size, style);
    }
    TTF_Font* font = Open(face->file);
    // At 60 dpi, a size of 60 comes out as 60 * 60 / 72 = 50 pixels.
    TTF_SetFontSizeDPI(font, size, face->dpi, face->dpi);
    TTF_SetFontStyle(font, style.italic ? TTF_STYLE_ITALIC : TTF_STYLE_NORMAL);
    int advance = 0;
    TTF_GlyphMetrics32(font, code, nullptr, nullptr, nullptr, nullptr, &advance);
    SdlPtr<SDL_Surface> drawn(TTF_RenderGlyph32_Blended(font, code, White));
    if (!drawn) return {};
    // The two extra pixels each way make the empty edge, and its upper row moves the baseline down
    // by one.
    return {Framed(*drawn, {0, 0, drawn->w, drawn->h}, drawn->w + 2, drawn->h + 2), TTF_FontAscent(font) + 1, advance};
}

Bitmap Fonts::DrawSign(const std::string& text) {
    std::string_view rest = text;
    char32_t first = rest.empty() ? 0 : TakeCodePoint(rest);
    TTF_Font* font = Open(EmojiFont);
    // The emoji font has digits too, as parts of key caps; U+FE0E asks for the plain form.
    bool isEmoji = font && first > 0x7F && TTF_GlyphIsProvided32(font, first) && !rest.starts_with("\uFE0E");
    if (!isEmoji) font = Open(SignFont);
    if (!font) throw std::runtime_error(NoFonts);
    SdlPtr<SDL_Surface> drawn(TTF_RenderUTF8_Blended(font, text.c_str(), White));
    if (!drawn) return {};
    SDL_Rect ink = isEmoji ? SDL_Rect{0, 0, drawn->w, drawn->h} : InkOf(*drawn);
    // Small signs such as a dot keep their size within a square of at least `SignSize`, instead of
    // filling it.
    int side = std::max({ink.w, ink.h, SignSize});
    if (!isEmoji) return Framed(*drawn, ink, side, side);
    Bitmap picture = Framed(*drawn, ink, side + 2 * RimRoom, side + 2 * RimRoom);
    AddRim(picture);
    return picture;
}

}

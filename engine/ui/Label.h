#pragma once

#include <array>
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "engine/picture/Bitmap.h"
#include "engine/ui/Align.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/IMeasured.h"
#include "engine/ui/RichText.h"

namespace engine {

/// Shows a text, which may contain tags: they are kept as they were set. Letters are as wide as `LetterWidths.h` lists
/// them; those that it lacks are `CharacterWidth`.
class Label : public Graphic, public IMeasured {
public:
    // As parts of the font size.
    static constexpr float CharacterWidth = 0.5f, LineHeight = 1.2f, Descent = 0.25f;

    /// What becomes of characters that have no room: they are seen all the same, end in "…", or are left out.
    enum class Overflow { Overflow, Ellipsis, Truncate };
    struct Margins {
        float left = 0, top = 0, right = 0, bottom = 0;
        bool operator==(const Margins&) const = default;
    };
    /// One character as it is drawn. Code may move and colour its corners until the text is laid out anew.
    struct Glyph {
        char32_t character;
        /// Blanks and what `maxVisibleCharacters` leaves out aren't.
        bool visible;
        int link;
        float baseline;
        /// Bottom left, top left, top right, bottom right, as seen from the pivot.
        std::array<Vec3, 4> corners;
        std::array<Pixel, 4> colors;
        RichText::Style style;
        /// Of a small picture.
        std::string sprite;
    };

    std::string text;
    /// The font's name.
    std::string font;
    /// Where the pictures of sprite tags come from.
    std::string spriteAsset;
    float fontSize = 36;
    /// The size is chosen between these two so that the text fits.
    bool autoSize = false;
    float fontSizeMin = 18, fontSizeMax = 72;
    bool bold = false, italic = false, underlined = false, upperCase = false;
    Align alignment = Align::UpperLeft;
    Margins margins;
    bool wrapping = true;
    Overflow overflow = Overflow::Overflow;
    int maxVisibleCharacters = std::numeric_limits<int>::max();

    /// Without tags.
    std::string PlainText() const { return Parsed().Plain(); }
    int CharacterCount() const { return static_cast<int>(Parsed().characters.size()); }

    /// What the text needs when its lines may be so wide.
    Vec2 Measure(float width) const;
    /// The width without wrapping, the height at the present width.
    SizeWish Wish(int axis) const override;

    /// Laid out anew first when the text, its size or its colour changed.
    std::vector<Glyph>& Glyphs();
    /// Of the glyphs. With `autoSize` the largest at which the text fits and no word is broken.
    float UsedFontSize();
    /// Lays the text out anew now; changes to its glyphs are lost.
    void Rebuild();
    /// The text has changed since it was last laid out.
    bool Changed() const { return text != laidOut_.text; }

    /// Of the link under a point of the screen, or -1.
    int LinkAt(Vec2 screenPoint);
    const std::string& LinkId(int link) const { return Parsed().linkIds.at(static_cast<size_t>(link)); }

private:
    struct Line {
        size_t begin, end;
        float width;
        bool breaksWord = false;
        bool endsInEllipsis = false;
    };
    /// Everything that glyphs depend on.
    struct State {
        std::string text;
        Vec2 size;
        Vec2 pivot;
        /// The least and the most.
        Vec2 fontSizes;
        Color color;
        RichText::Style style;
        Overflow overflow;
        Align alignment;
        Margins margins;
        bool wrapping, upperCase;
        int maxVisibleCharacters;
        bool operator==(const State&) const = default;
    };

    const RichText& Parsed() const;
    Vec2 FontSizes() const { return autoSize ? Vec2(fontSizeMin, fontSizeMax) : Vec2(fontSize); }
    Vec2 Room() const;
    bool Fits(float size) const;
    float LargestFittingSize() const;
    std::vector<Line> Lines(float width, float size) const;
    void CutToRoom(std::vector<Line>& lines) const;
    void AddGlyphs(const Line& line, Vec2 bottomLeft);
    State Now() const;

    /// The last answer for each axis, because layouts ask in every frame.
    struct Measured {
        struct Question {
            float width, fontSize;
            Margins margins;
            bool wrapping, bold, upperCase;
            bool operator==(const Question&) const = default;
        } question;
        Vec2 size;
    };

    mutable RichText parsed_;
    mutable std::string parsedText_;
    mutable std::optional<Measured> measured_[2];
    State laidOut_{};
    float usedSize_ = 0;
    std::vector<Glyph> glyphs_;
};

}

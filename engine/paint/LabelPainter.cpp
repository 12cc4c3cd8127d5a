/*
 * Turns the glyphs of a label into boxes for the brush. For each coat, `PaintGlyphs` goes through
 * the glyphs and lets `FrameOf` derive a placement in font sizes from each one's corners. Letters
 * go on to `PaintLetter`, which takes them from the letter sheet; emoji and sprites come from the
 * pictures; all end in `PaintBox`. A field is painted as its label, shifted first if need be, with
 * the caret on top.
 */
#include "engine/paint/LabelPainter.h"

#include "engine/text/Capital.h"
#include "engine/text/Emoji.h"
#include "engine/text/Unicode.h"
#include "engine/ui/InputField.h"

namespace engine {

namespace {

using Glyph = Label::Glyph;

/// Up to here every size of a letter is drawn; larger ones are scaled from a few, or a growing text would fill the
/// sheet.
constexpr float LargestExactSize = 64, SizeStep = 32, LargestSize = 256;

// In font sizes from the baseline.
const Span PictureBox{{0, -0.17f}, {1, 0.83f}};
constexpr float UnderlineTop = -0.1f, UnderlineBottom = -0.17f;

/// Font sizes from where the glyph begins on its baseline, as code has left its corners.
Placement FrameOf(const Glyph& glyph, const Placement& place) {
    // Corners run clockwise from the lower left, so this is the left side, which is one line high.
    Vec2 up = Vec2(glyph.corners[1] - glyph.corners[0]) / Label::LineHeight;
    Vec2 across = Vec2(glyph.corners[3] - glyph.corners[0]);
    // As long as `up`, whatever the glyph's width, so that a narrow letter isn't squeezed. A glyph
    // without width is left at zero, as normalizing it would give NaN.
    Vec2 right = across == Vec2(0) ? across : glm::normalize(across) * glm::length(up);
    return {place(Vec2(glyph.corners[0]) + up * Label::Descent), place.Way(right), place.Way(up)};
}

/// In font sizes.
float WidthOf(const Glyph& glyph) {
    // The glyph's height stands for `LineHeight` font sizes, so its width follows from the ratio
    // of the two sides, however the text is scaled.
    return Label::LineHeight * glm::distance(glyph.corners[3], glyph.corners[0]) /
           glm::distance(glyph.corners[1], glyph.corners[0]);
}

std::array<Pixel, 4> All(Pixel color) { return {color, color, color, color}; }

std::array<Pixel, 4> ColorsOf(const Glyph& glyph, const Coat& coat) {
    auto colors = glyph.colors;
    for (Pixel& color : colors) color = coat.Of(color);
    return colors;
}

/// The emoji that begins here, with all that belongs to it. Leaves the index at its last glyph.
std::string TakeEmoji(const std::vector<Glyph>& glyphs, size_t& index) {
    std::string emoji;
    AppendUtf8(emoji, glyphs[index].character);
    for (size_t first = index; index + 1 < glyphs.size(); ++index) {
        char32_t last = glyphs[index].character, next = glyphs[index + 1].character;
        // Only the first two letters can pair up, so four flag letters in a row give two flags
        // over two calls.
        bool endsFlag = index == first && IsFlagLetter(last) && IsFlagLetter(next);
        // U+200D is the zero-width joiner: an emoji after it belongs to the same picture.
        if (!endsFlag && !IsEmojiModifier(next) && !(last == 0x200D && IsEmoji(next))) break;
        AppendUtf8(emoji, next);
    }
    return emoji;
}

/// The lower end of a caret before this character.
Vec2 CaretAt(Label& label, int character) {
    auto& glyphs = label.Glyphs();
    if (character < std::ssize(glyphs)) return glyphs[static_cast<size_t>(character)].corners[0];
    if (!glyphs.empty()) return glyphs.back().corners[3];
    const Rect& rect = label.GetRect();
    Vec2 part = Fractions(label.alignment);
    // An empty text has no glyph to go by, so the caret stands where a line would. In a rectangle
    // 100 high without margins, a line of 20 in the middle has its lower end halfway between 80
    // and 0, at 40.
    return {Lerp(rect.Min().x + label.margins.left, rect.Max().x - label.margins.right, part.x),
            Lerp(rect.Max().y - label.margins.top - label.UsedFontSize() * Label::LineHeight,
                 rect.Min().y + label.margins.bottom, part.y)};
}

}

void LabelPainter::Paint(Label& label, const Placement& place) {
    for (const Coat& coat : CoatsOf(label, place)) PaintGlyphs(label, coat);
}

void LabelPainter::Paint(const InputField& field, Placement place) {
    Label& label = *field.label;
    if (!field.Focused()) return Paint(label, place);
    Vec2 caret = CaretAt(label, field.Caret()), size = label.UsedFontSize() * Vec2(0.08f, Label::LineHeight);
    // Moves only to the left, and only as far as needed: with the right edge at 100 and a caret 2
    // wide at 130, the text shifts by -32. The caret below uses the same shifted place.
    place.origin = place({std::min(0.0f, label.GetRect().Max().x - caret.x - size.x), 0});
    Paint(label, place);
    bool blinksOn = std::fmod(Time().GameTime(), 1.0) < 0.6;
    if (blinksOn) PaintBox(place, {caret, caret + size}, All(ToPixel(label.color)));
}

void LabelPainter::PaintGlyphs(Label& label, const Coat& coat) {
    const auto& glyphs = label.Glyphs();
    for (size_t i = 0; i < glyphs.size(); ++i) {
        const Glyph& glyph = glyphs[i];
        Placement frame = FrameOf(glyph, coat.place);
        float size = glm::length(frame.up);
        // The size is that of the font in target pixels. The negated comparison also passes over
        // NaN.
        if (!(size >= 1) || static_cast<int>(i) >= label.maxVisibleCharacters) continue;
        // Comes before the check for visibility, so the line runs on beneath glyphs that aren't
        // visible themselves.
        if (glyph.style.underlined)
            PaintBox(frame, {{0, UnderlineBottom}, {WidthOf(glyph), UnderlineTop}}, ColorsOf(glyph, coat));
        if (!glyph.visible || IsEmojiModifier(glyph.character)) continue;
        bool isSprite = glyph.character == RichText::Picture;
        if (!isSprite && !IsEmoji(glyph.character)) {
            PaintLetter(label.upperCase ? Capital(glyph.character) : glyph.character, glyph, coat);
            continue;
        }
        // `TakeEmoji` moves `i` to the emoji's last glyph, so the first has to be remembered for
        // measuring. The loop then goes on behind the whole emoji.
        size_t first = i;
        auto* picture = isSprite ? pictures_.Named(glyph.sprite, size) : pictures_.Sign(TakeEmoji(glyphs, i), size);
        if (!picture) continue;
        float room = 0;
        for (size_t part = first; part <= i; ++part) room += WidthOf(glyphs[part]);
        // The picture is one font size wide and is centred in the room of all its glyphs: two of
        // 0.8 give 1.6, so it moves right by 0.3.
        frame.origin += frame.right * ((room - 1) / 2);
        // Takes only the opacity from the glyph, since the text's colour would discolour the
        // picture.
        PaintBox(frame, PictureBox, All(coat.Of({255, 255, 255, glyph.colors[0].a})), picture);
    }
}

void LabelPainter::PaintLetter(char32_t code, const Glyph& glyph, const Coat& coat) {
    Placement frame = FrameOf(glyph, coat.place);
    float seen = glm::length(frame.up), room = WidthOf(glyph);
    bool isExact = seen <= LargestExactSize;
    // A letter seen at 20.3 pixels is drawn at 20; one seen at 100 is scaled down from 128. Beyond
    // 256 the largest drawing is stretched.
    float size = isExact ? std::round(seen) : std::min(std::ceil(seen / SizeStep) * SizeStep, LargestSize);
    const auto& letter = letters_.Find(code, static_cast<int>(size), glyph.style);
    if (letter.box.Area() == 0) return;
    // In font sizes: a room of 0.6 and an advance of 10 at size 20 leave 0.1, and the letter moves
    // by half of that.
    float spare = room - static_cast<float>(letter.advance) / size;
    if (spare > 0) frame.origin += frame.right * (spare / 2);

    // Upright letters are sharp only when each of their pixels lies on one of the target's.
    Placement pixels{frame.origin, frame.right / size, frame.up / size};
    // Turned, mirrored or unevenly stretched letters fail this test and keep the exact frame, at
    // the price of some sharpness.
    if (isExact && frame.Upright() && std::abs(frame.right.x - frame.up.y) < 0.5f && frame.up.y > 0)
        pixels = {glm::round(frame.origin), {1, 0}, {0, 1}};
    // Letters from other fonts may be wider than their room.
    if (spare * size < -1) pixels.right *= room * size / letter.advance;
    PaintBox(pixels, letter.box, ColorsOf(glyph, coat), letters_.Texture(), letter.uv);
}

void LabelPainter::PaintBox(const Placement& place, const Span& box, const std::array<Pixel, 4>& colors,
                            SDL_Texture* picture, const Span& uv) {
    auto corner = [&](size_t index, Vec2 part) {
        return Corner{{place(glm::mix(box.min, box.max, part)), 0}, colors[index], glm::mix(uv.min, uv.max, part)};
    };
    // The same order as a glyph's corners, so each colour lands on its own corner. Without a
    // picture the box is painted plain.
    brush_.Fan({{corner(0, {0, 0}), corner(1, {0, 1}), corner(2, {1, 1}), corner(3, {1, 0})}}, picture);
}

}

/*
 * Turns a label's tagged text into one quad per character, placed inside its rectangle. `Glyphs`
 * compares a snapshot of the settings with that of the last layout and calls `Rebuild` only when
 * they differ; that picks a font size, breaks the text into lines, cuts them if wanted and adds
 * the glyphs. Layouts take a second path, `Wish` and `Measure`, which breaks lines in the same way
 * but makes no glyphs. Both rest on the cached result of `Parsed` and on the widths of `Pen`, so
 * measured and drawn text agree.
 */
#include "engine/ui/Label.h"

#include <algorithm>

#include "engine/text/Capital.h"
#include "engine/text/Emoji.h"
#include "engine/ui/Indents.h"
#include "engine/ui/LetterWidths.h"

namespace engine {

namespace {

// As a line's width it leaves only the line breaks in the text itself to end lines.
constexpr float Endless = std::numeric_limits<float>::infinity();
/// Layouts hand back a wished size with rounding errors.
constexpr float Slack = 0.01f;
/// Around small pictures and upright lines, so that figures don't stick to them.
constexpr float SpaceAtPictures = 0.1f;
constexpr char32_t Ellipsis = U'…';

/// How wide a label's letters are, in font sizes.
struct Pen {
    /// Beside what a letter takes itself.
    static constexpr float SpaceBetween = 0.02f;

    bool bold, capitals;

    float operator()(const RichText::Character& character) const { return Of(character.code, character.style.bold); }

    float Of(char32_t code, bool isBold) const {
        // An emoji with a modifier is thus no wider than one without.
        if (code == U'\n' || code == U'\r' || IsEmojiModifier(code)) return 0;
        // Two of these letters make one flag, so each takes half a picture: 0.6, against 1.2 for
        // an emoji.
        if (IsFlagLetter(code)) return Label::CharacterWidth + SpaceAtPictures;
        if (code == RichText::Picture || IsEmoji(code)) return 2 * (Label::CharacterWidth + SpaceAtPictures);
        bool isEastAsian = code >= 0x2E80 && code <= 0xD7A3;
        if (isEastAsian) return 2 * Label::CharacterWidth;
        // Must come before the lookup, since a capital has a width of its own.
        if (capitals) code = Capital(code);
        bool isLetter = code >= 0x20 && code < 0x180, isMark = code >= 0x2010 && code < 0x2040;
        if (!isLetter && !isMark) return Label::CharacterWidth;
        // The table holds thousandths of the font size for 0x20 to 0x17F and, right behind them
        // from index 0x160, for 0x2010 to 0x203F. The ellipsis, 0x2026, is found at 0x176.
        float own = static_cast<float>(LetterWidths[bold || isBold][code - (isMark ? 0x2010 - 0x160 : 0x20)]) / 1000;
        return own + (code == U'|' ? 4 * SpaceAtPictures : SpaceBetween);
    }
};

// Control characters count too; a no-break space (0xA0) doesn't, so lines don't break at it.
bool IsBlank(char32_t character) { return character <= U' '; }

/// Of a line that has these characters, with their indents.
float WidthOf(const RichText& text, size_t begin, size_t end, const Indents& indents, float size, Pen pen) {
    float width = 0;
    // An indent is the least place where a character may start, not an addition: after 30 used, an
    // indent of 50 moves it to 50; after 60 it does nothing. `Lines` and `AddGlyphs` follow the
    // same rule.
    for (size_t i = begin; i < end; ++i) width = std::max(width, indents.At(i)) + pen(text.characters[i]) * size;
    return width;
}

}

const RichText& Label::Parsed() const {
    if (parsedText_ != text) {
        parsed_ = RichText::Parse(text);
        parsedText_ = text;
        // The questions kept there don't contain the text, so their answers have to go when it
        // changes.
        measured_[0] = measured_[1] = {};
    }
    return parsed_;
}

/// Breaks after the last blank that fits, and inside a word that is longer than a line.
std::vector<Label::Line> Label::Lines(float width, float size) const {
    const auto& characters = Parsed().characters;
    Pen pen{bold, upperCase};
    Indents indents(text, width);
    std::vector<Line> lines;
    // `begin` is the present line's first character, `afterBlank` the place behind its last blank.
    // When they are equal, the line has no blank to break at.
    size_t begin = 0, afterBlank = 0;
    float used = 0, beforeBlank = 0;
    auto end = [&](size_t at, float lineWidth) {
        lines.push_back({begin, at, lineWidth});
        begin = afterBlank = at;
    };
    for (size_t i = 0; i < characters.size(); ++i) {
        char32_t code = characters[i].code;
        float wide = pen(characters[i]) * size;
        // The line break belongs to the line it ends, so the lines cover all characters without
        // gaps. Text that ends in a break gets an empty last line.
        if (code == U'\n') {
            end(i + 1, used);
            used = 0;
            continue;
        }
        // Blanks may stick out over the edge. `i > begin` gives each line at least one character,
        // however narrow the label is.
        if (std::max(used, indents.At(i)) + wide > width + Slack && i > begin && !IsBlank(code)) {
            bool atBlank = afterBlank > begin;
            // With room for 10 and characters 1 wide, "aaaa bbbbbbb" overflows at the sixth b: the
            // first line ends behind the blank with width 4, and the five b's before it are
            // measured again for the next line.
            end(atBlank ? afterBlank : i, atBlank ? beforeBlank : used);
            lines.back().breaksWord = !atBlank;
            used = WidthOf(Parsed(), begin, i, indents, size, pen);
        }
        used = std::max(used, indents.At(i)) + wide;
        if (!IsBlank(code)) continue;
        // Only the first blank of a run sets this, so a wrapped line's width leaves out the whole
        // run. `i == begin` replaces the value of the line before when a line starts with a blank.
        if (afterBlank != i || i == begin) beforeBlank = used - wide;
        afterBlank = i + 1;
    }
    if (!characters.empty()) lines.push_back({begin, characters.size(), used});
    return lines;
}

Vec2 Label::Room() const { return GetRect().Size() - Vec2(margins.left + margins.right, margins.top + margins.bottom); }

bool Label::Fits(float size) const {
    Vec2 room = Room();
    auto lines = Lines(wrapping ? room.x : Endless, size);
    return static_cast<float>(lines.size()) * LineHeight * size <= room.y + Slack &&
           std::ranges::none_of(lines,
                                [&](const Line& line) { return line.breaksWord || line.width > room.x + Slack; });
}

float Label::LargestFittingSize() const {
    // The smallest size is taken to fit without a test. Without `autoSize` both are equal and the
    // next line returns at once.
    float fitting = FontSizes().x, tooLarge = FontSizes().y;
    if (fitting >= tooLarge || Fits(tooLarge)) return tooLarge;
    while (tooLarge - fitting > 1) {
        // Halves the range in whole steps from the smallest size: between 18 and 72 it tries 45,
        // then 58 if that fits. The middle stays at least 1 above `fitting` and below `tooLarge`,
        // so the loop ends.
        float middle = fitting + std::ceil((tooLarge - fitting - 1) / 2);
        (Fits(middle) ? fitting : tooLarge) = middle;
    }
    return fitting;
}

/// The first line stays even where it is too high.
void Label::CutToRoom(std::vector<Line>& lines) const {
    Vec2 room = Room() + Slack;
    float fitting = std::max(1.0f, std::floor(room.y / (LineHeight * usedSize_)));
    bool dropsLines = static_cast<float>(lines.size()) > fitting;
    if (dropsLines) lines.resize(static_cast<size_t>(fitting));
    const auto& characters = Parsed().characters;
    Pen pen{bold, upperCase};
    Indents indents(text, wrapping ? Room().x : Endless);
    for (Line& line : lines) {
        // When lines were dropped, the last one left is cut even if it is short enough, to show
        // that text is missing.
        if (line.width <= room.x && !(dropsLines && &line == &lines.back())) continue;
        line.endsInEllipsis = overflow == Overflow::Ellipsis;
        line.width = line.endsInEllipsis ? pen.Of(Ellipsis, bold) * usedSize_ : 0;
        // Measured anew because a wrapped line's width leaves out its trailing blanks, while the
        // loop below subtracts every character it removes.
        line.width += WidthOf(Parsed(), line.begin, line.end, indents, usedSize_, pen);
        while (line.end > line.begin && (line.width > room.x || IsBlank(characters[line.end - 1].code)))
            line.width -= pen(characters[--line.end]) * usedSize_;
    }
}

Vec2 Label::Measure(float width) const {
    // The largest size allowed, so that a layout offers enough room for it.
    float size = FontSizes().y, widest = 0;
    auto lines = Lines(wrapping ? width - margins.left - margins.right : Endless, size);
    for (const Line& line : lines) widest = std::max(widest, line.width);
    return {widest + margins.left + margins.right,
            static_cast<float>(lines.size()) * LineHeight * size + margins.top + margins.bottom};
}

/// A label that can neither wrap nor cut its text needs the whole width, at its smallest size.
SizeWish Label::Wish(int axis) const {
    // Called for its effect: after a change of text it empties `measured_`, which is read below.
    Parsed();
    float width = axis == 0 ? Endless : GetRect().Width();
    Vec2 sizes = FontSizes();
    auto& known = measured_[axis];
    Measured::Question question{width, sizes.y, margins, wrapping, bold, upperCase};
    if (!known || known->question != question) known = {question, Measure(width)};
    float wished = known->size[axis], sides = margins.left + margins.right;
    if (axis == 1 || wrapping || overflow != Overflow::Overflow) return {0, wished, -1};
    // Only the letters shrink, not the margins: a wish of 300 with 20 of margins and sizes from 18
    // to 72 needs at least 20 + 280 * 18 / 72 = 90.
    return {sizes.x < sizes.y ? sides + (wished - sides) * sizes.x / sizes.y : wished, wished, -1};
}

// Whatever else `Rebuild` comes to read must be added here, or its changes won't show.
Label::State Label::Now() const {
    const Rect& rect = GetRect();
    return {text,     rect.Size(), rect.pivot, FontSizes(), color,     {bold, italic, underlined},
            overflow, alignment,   margins,    wrapping,    upperCase, maxVisibleCharacters};
}

std::vector<Label::Glyph>& Label::Glyphs() {
    if (laidOut_ != Now()) Rebuild();
    return glyphs_;
}

float Label::UsedFontSize() {
    Glyphs();
    return usedSize_;
}

void Label::Rebuild() {
    laidOut_ = Now();
    glyphs_.clear();
    // Must be set before the lines are cut and placed, as `CutToRoom` and `AddGlyphs` read it.
    usedSize_ = LargestFittingSize();
    Vec2 room = Room(), place = Fractions(alignment);
    auto lines = Lines(wrapping ? room.x : Endless, usedSize_);
    if (overflow != Overflow::Overflow) CutToRoom(lines);

    float lineHeight = LineHeight * usedSize_, left = GetRect().Min().x + margins.left;
    // `place` is the share of free room left of and above the text. With 100 of room, two lines of
    // 43.2 and a share of 0.5, the text starts 6.8 below the top.
    float y = GetRect().Max().y - margins.top - (room.y - static_cast<float>(lines.size()) * lineHeight) * place.y;
    for (const Line& line : lines) {
        y -= lineHeight;
        AddGlyphs(line, {left + (room.x - line.width) * place.x, y});
    }
}

void Label::AddGlyphs(const Line& line, Vec2 bottomLeft) {
    float x = bottomLeft.x, bottom = bottomLeft.y, top = bottom + LineHeight * usedSize_;
    Pen pen{bold, upperCase};
    auto add = [&](char32_t code, const RichText::Character& like) {
        float right = x + pen.Of(code, like.style.bold) * usedSize_;
        // A tag's colour keeps its hue but fades with the label: 0.5 of 0.5 gives 0.25.
        Pixel pixel = ToPixel(like.color ? like.color->WithAlpha(like.color->a * color.a) : color);
        // The count before adding is this glyph's index. Blanks have glyphs and count too, so a
        // limit of 5 shows "ab cd" of "ab cdef".
        glyphs_.push_back({code,
                           !IsBlank(code) && std::ssize(glyphs_) < maxVisibleCharacters,
                           like.link,
                           bottom + Descent * usedSize_,
                           {Vec3(x, bottom, 0), Vec3(x, top, 0), Vec3(right, top, 0), Vec3(right, bottom, 0)},
                           {pixel, pixel, pixel, pixel},
                           {bold || like.style.bold, italic || like.style.italic, underlined || like.style.underlined},
                           like.sprite});
        x = right;
    };
    const auto& characters = Parsed().characters;
    Indents indents(text, wrapping ? Room().x : Endless);
    for (size_t i = line.begin; i < line.end; ++i) {
        x = std::max(x, bottomLeft.x + indents.At(i));
        add(characters[i].code, characters[i]);
    }
    // The ellipsis looks like the last character kept, and belongs to its link.
    if (line.endsInEllipsis) add(Ellipsis, line.end > line.begin ? characters[line.end - 1] : RichText::Character());
}

int Label::LinkAt(Vec2 screenPoint) {
    Vec3 point = Place().ToLocal(Vec3(screenPoint, Place().Position().z));
    // Blanks aren't skipped, so the gaps between a link's words answer as well.
    for (const Glyph& glyph : Glyphs()) {
        Vec3 min = glyph.corners[0], max = glyph.corners[2];
        if (glyph.link >= 0 && point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y)
            return glyph.link;
    }
    return -1;
}

}

#include "engine/ui/Label.h"

#include <algorithm>

namespace engine {

namespace {

// As parts of the font size.
constexpr float CharacterWidth = 0.5f;
constexpr float PictureWidth = 1.0f;
constexpr float LineHeight = 1.2f;
constexpr float Descent = 0.25f;

constexpr float Endless = std::numeric_limits<float>::infinity();

float WidthOf(char32_t character) {
    if (character == U'\n' || character == U'\r') return 0;
    return character == RichText::Picture ? PictureWidth : CharacterWidth;
}

bool IsBlank(char32_t character) { return character <= U' '; }

}

const RichText& Label::Parsed() const {
    if (parsedText_ != text) {
        parsed_ = RichText::Parse(text);
        parsedText_ = text;
        measured_[0] = measured_[1] = {};
    }
    return parsed_;
}

/// Breaks after the last blank that fits, and inside a word that is longer than a line.
std::vector<Label::Line> Label::Lines(float width, float size) const {
    const auto& characters = Parsed().characters;
    std::vector<Line> lines;
    size_t begin = 0, afterBlank = 0;
    float used = 0, untilBlank = 0;
    auto end = [&](size_t at, float lineWidth) {
        lines.push_back({begin, at, lineWidth});
        begin = afterBlank = at;
    };
    for (size_t i = 0; i < characters.size(); ++i) {
        char32_t code = characters[i].code;
        float wide = WidthOf(code) * size;
        if (code == U'\n') {
            end(i + 1, used);
            used = 0;
            continue;
        }
        if (used + wide > width + 0.001f && i > begin && !IsBlank(code)) {
            bool atBlank = afterBlank > begin;
            float rest = atBlank ? used - untilBlank : 0;
            end(atBlank ? afterBlank : i, atBlank ? untilBlank : used);
            used = rest;
        }
        used += wide;
        if (!IsBlank(code)) continue;
        afterBlank = i + 1;
        untilBlank = used;
    }
    if (!characters.empty()) lines.push_back({begin, characters.size(), used});
    return lines;
}

float Label::UsedFontSize() const {
    if (!autoSize) return fontSize;
    Vec2 room = GetRect().Size();
    float size = fontSizeMax;
    for (; size > fontSizeMin; --size) {
        Vec2 need = MeasureAt(size, room.x);
        if (need.x <= room.x + 0.01f && need.y <= room.y + 0.01f) break;
    }
    return std::max(size, fontSizeMin);
}

Vec2 Label::Measure(float width) const { return MeasureAt(autoSize ? fontSizeMax : fontSize, width); }

Vec2 Label::MeasureAt(float size, float width) const {
    float widest = 0;
    auto lines = Lines(wrapping ? width - margins.left - margins.right : Endless, size);
    for (const Line& line : lines) widest = std::max(widest, line.width);
    return {widest + margins.left + margins.right,
            static_cast<float>(lines.size()) * LineHeight * size + margins.top + margins.bottom};
}

SizeWish Label::Wish(int axis) const {
    Parsed();
    float width = axis == 0 ? Endless : GetRect().Width();
    auto& known = measured_[axis];
    if (!known || known->width != width || known->fontSize != (autoSize ? fontSizeMax : fontSize) ||
        known->wrapping != wrapping || known->margins != margins)
        known = {width, autoSize ? fontSizeMax : fontSize, wrapping, margins, Measure(width)};
    return {wrapping || axis == 1 ? 0 : known->size[axis], known->size[axis], -1};
}

Label::State Label::Now() const {
    const Rect& rect = GetRect();
    return {text, rect.Size(), rect.pivot, UsedFontSize(), color, alignment, margins, wrapping, maxVisibleCharacters};
}

std::vector<Label::Glyph>& Label::Glyphs() {
    if (laidOut_ != Now()) Rebuild();
    return glyphs_;
}

void Label::Rebuild() {
    laidOut_ = Now();
    glyphs_.clear();
    const Rect& rect = GetRect();
    Vec2 room = rect.Size() - Vec2(margins.left + margins.right, margins.top + margins.bottom);
    Vec2 place = Fractions(alignment);
    float size = UsedFontSize(), lineHeight = LineHeight * size;
    auto lines = Lines(wrapping ? room.x : Endless, size);
    float top = rect.Max().y - margins.top - (room.y - static_cast<float>(lines.size()) * lineHeight) * place.y;
    std::array<Pixel, 4> colors;
    colors.fill(ToPixel(color));

    for (const Line& line : lines) {
        float x = rect.Min().x + margins.left + (room.x - line.width) * place.x;
        float bottom = top - lineHeight;
        for (size_t i = line.begin; i < line.end; ++i) {
            const auto& character = Parsed().characters[i];
            float right = x + WidthOf(character.code) * size;
            bool visible = !IsBlank(character.code) && static_cast<int>(i) < maxVisibleCharacters;
            glyphs_.push_back({character.code,
                               visible,
                               character.link,
                               bottom + Descent * size,
                               {Vec3(x, bottom, 0), Vec3(x, top, 0), Vec3(right, top, 0), Vec3(right, bottom, 0)},
                               colors,
                               bold || character.bold,
                               character.sprite});
            if (character.color) {
                Color own = *character.color;
                glyphs_.back().colors.fill(ToPixel({own.r, own.g, own.b, own.a * color.a}));
            }
            x = right;
        }
        top = bottom;
    }
}

int Label::LinkAt(Vec2 screenPoint) {
    Vec3 point = Place().ToLocal(Vec3(screenPoint, Place().Position().z));
    for (const Glyph& glyph : Glyphs()) {
        Vec3 min = glyph.corners[0], max = glyph.corners[2];
        if (glyph.link >= 0 && point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y)
            return glyph.link;
    }
    return -1;
}

}

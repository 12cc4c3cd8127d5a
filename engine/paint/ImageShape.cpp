/*
 * Cuts the rectangle of an image into patches that pair places in the rectangle with places in the
 * picture. Straight cuts are worked out for each axis alone, as stretches, and `Grid` crosses the
 * two lists; radial fills come from `Sector` as a fan. `ShapeOf` picks the way by the image's
 * type, and `PlainColor` tells whether a patch could be painted without its picture.
 */
#include "engine/paint/ImageShape.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace engine {

namespace {

constexpr float MostTilesInARow = 64;

/// Along one axis: from where to where in the rectangle, and in the picture.
struct Stretch {
    float from, to, uvFrom, uvTo;
};
using Stretches = std::vector<Stretch>;

// Each patch runs clockwise from its lower left. Stretches without any length are dropped here, so
// callers needn't check for them.
std::vector<Patch> Grid(const Stretches& columns, const Stretches& rows) {
    std::vector<Patch> patches;
    for (const Stretch& x : columns)
        for (const Stretch& y : rows)
            if (x.from < x.to && y.from < y.to)
                patches.push_back({{{x.from, y.from}, {x.uvFrom, y.uvFrom}},
                                   {{x.from, y.to}, {x.uvFrom, y.uvTo}},
                                   {{x.to, y.to}, {x.uvTo, y.uvTo}},
                                   {{x.to, y.from}, {x.uvTo, y.uvFrom}}});
    return patches;
}

Stretches Part(float part) { return {{0, part, 0, part}}; }

// With an edge of 0.5 the middle has no length, and `Grid` leaves it out.
Stretches Slices(float edge, float uvEdge) {
    return {{0, edge, 0, uvEdge}, {edge, 1 - edge, uvEdge, 1 - uvEdge}, {1 - edge, 1, 1 - uvEdge, 1}};
}

/// So many pictures in a row, from this place of the first on.
Stretches Tiles(float start, float count) {
    if (count <= 0) return {{0, 1, start, start + count}}; // mirrored
    // Beyond the limit the pictures get wider instead of more: 100 in a row become 64 that still
    // fill the rectangle.
    count = std::min(count, MostTilesInARow);
    start -= std::floor(start);
    Stretches tiles;
    // With start 0.25 and count 2 there are three tiles: 0 to 0.375 shows the picture from 0.25
    // on, 0.375 to 0.875 shows all of it, and 0.875 to 1 shows its first quarter.
    for (float tile = 0; tile < start + count; ++tile) {
        float from = std::max(tile, start), to = std::min(tile + 1, start + count);
        tiles.push_back({(from - start) / count, (to - start) / count, from - tile, to - tile});
    }
    return tiles;
}

/// Clockwise. Turns count from the top; the rim is that of a square which reaches so far from the hub.
Patch Sector(Vec2 hub, Vec2 reach, float from, float turns) {
    Patch fan{{hub, hub}};
    auto add = [&](float turn) {
        Vec2 way(std::sin(turn * 2 * Pi), std::cos(turn * 2 * Pi));
        // Dividing by the longer side pushes the point from the circle out to the square.
        Vec2 rim = hub + reach * way / std::max(std::abs(way.x), std::abs(way.y));
        fan.push_back({rim, rim});
    };
    // The square's corners lie at odd eighths of a turn. Steps of an eighth meet them as long as
    // `from` is itself a multiple of an eighth; otherwise the fan would cut them off.
    for (float turn = 0; turn < turns; turn += 0.125f) add(from + turn);
    add(from + turns);
    return fan;
}

std::vector<Patch> Filled(Image::FillMethod method, float amount) {
    using enum Image::FillMethod;
    if (amount <= 0) return {};
    if (method == Horizontal || amount >= 1) return Grid(Part(amount), Part(1));
    if (method == Vertical) return Grid(Part(1), Part(amount));
    if (method == Radial90) return {Sector({0, 0}, {1, 1}, 0, amount / 4)};
    // From the middle of the lower edge, starting at the left and passing over the top: an amount
    // of 0.5 ends pointing straight up.
    if (method == Radial180) return {Sector({0.5f, 0}, {0.5f, 1}, -0.25f, amount / 2)};
    return {Sector({0.5f, 0.5f}, {0.5f, 0.5f}, 0, amount)};
}

/// The corners shrink alike where the rectangle is too small for them, so that round ones stay round.
std::vector<Patch> Sliced(const Sprite& sprite, Vec2 size, float fineness) {
    // A border of 20 in a rectangle of 30 by 100 shrinks to 15, which is 0.5 of the width and 0.15
    // of the height.
    Vec2 edge = std::min({sprite.border / fineness, size.x / 2, size.y / 2}) / size;
    Vec2 uvEdge = sprite.border / sprite.size;
    return Grid(Slices(edge.x, uvEdge.x), Slices(edge.y, uvEdge.y));
}

}

std::vector<Patch> ShapeOf(const Image& image) {
    Vec2 size = image.GetRect().Size();
    if (size.x <= 0 || size.y <= 0) return {};
    auto patches = Filled(image.fillMethod, image.type == Image::Type::Filled ? float(image.fillAmount) : 1);
    const Sprite* sprite = image.sprite.get();
    if (!sprite || sprite->size.x <= 0 || sprite->size.y <= 0) return patches;
    if (image.type == Image::Type::Sliced && sprite->border > 0)
        return Sliced(*sprite, size, image.pixelsPerUnitMultiplier);

    Vec2 times = size / sprite->size;
    if (image.type == Image::Type::Tiled)
        return Grid(Tiles(0, times.x * image.pixelsPerUnitMultiplier),
                    Tiles(0, times.y * image.pixelsPerUnitMultiplier));
    if (!image.preserveAspect) return patches;
    for (Patch& patch : patches)
        for (Pin& pin : patch) pin.at = 0.5f + (pin.at - 0.5f) * std::min(times.x, times.y) / times;
    return patches;
}

std::optional<Pixel> PlainColor(const Patch& patch, const Bitmap& picture) {
    constexpr int most = 4;
    Vec2 size(picture.Width(), picture.Height()), from = size, to{0, 0};
    for (const Pin& pin : patch) from = glm::min(from, pin.uv * size), to = glm::max(to, pin.uv * size);
    // The small tolerance keeps rounding from drawing in a neighbour: 15.999 to 17.001 is still
    // only pixel 16.
    glm::ivec2 first(glm::floor(from + 0.01f)), last(glm::ceil(to - 0.01f));
    if (first.x < 0 || first.y < 0 || last.x > size.x || last.y > size.y) return {};
    if (first.x >= last.x || first.y >= last.y || last.x - first.x > most || last.y - first.y > most) return {};
    // Rows of the bitmap count from the top, but uv from the bottom.
    auto at = [&](int x, int y) { return picture.At(x, picture.Height() - 1 - y); };
    Pixel color = at(first.x, first.y);
    for (int x = first.x; x < last.x; ++x)
        for (int y = first.y; y < last.y; ++y)
            if (at(x, y) != color) return {};
    return color.a == 255 ? std::optional(color) : std::nullopt;
}

// A negative width or height mirrors the texture along that axis.
std::vector<Patch> ShapeOf(const RawImage& image) {
    return Grid(Tiles(image.uv.x, image.uv.width), Tiles(image.uv.y, image.uv.height));
}

}

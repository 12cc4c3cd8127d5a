/*
 * Holds pixels in one block of rows and stretches them to other sizes. `Scaled` finds for each
 * target pixel the four source pixels around it, blends them weighted by opacity and turns the sum
 * back into bytes.
 */
#include "engine/picture/Bitmap.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/vec4.hpp>

#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/picture/PictureError.h"

namespace engine {

namespace {

size_t CheckedArea(int width, int height) {
    size_t area = static_cast<size_t>(width) * static_cast<size_t>(height);
    // The signs are tested on their own, as a negative side becomes a huge number in the cast and
    // the product may wrap.
    if (width < 0 || height < 0 || area > Bitmap::mostPixels)
        throw PictureError(fmt::format("a picture can't have {} x {} pixels", width, height));
    return area;
}

/// The two source places between which a target place lies, and how far it is towards the second.
struct Between {
    int first, second;
    float share;
};

Between Place(int target, int targetSize, int sourceSize) {
    float centre =
        (static_cast<float>(target) + 0.5f) * static_cast<float>(sourceSize) / static_cast<float>(targetSize);
    // Pixels are compared by their centres. From 4 to 2 pixels, target 0 has its centre at 1.0 and
    // so its place at 0.5: halfway between sources 0 and 1. At the edges the clamp repeats the
    // outermost pixel.
    float place = std::clamp(centre - 0.5f, 0.f, static_cast<float>(sourceSize - 1));
    int first = static_cast<int>(place);
    return {first, std::min(first + 1, sourceSize - 1), place - static_cast<float>(first)};
}

/// Colours count by their opacity, so that what is invisible doesn't tint its neighbours.
glm::vec4 Weighted(Pixel pixel) {
    float a = pixel.a;
    return {pixel.r * a, pixel.g * a, pixel.b * a, a};
}

Pixel Plain(glm::vec4 sum) {
    // Nothing visible went in, and dividing by the opacity would divide by zero.
    if (sum.a <= 0) return {};
    auto whole = [](float value) { return static_cast<uint8_t>(std::lround(value)); };
    return {whole(sum.r / sum.a), whole(sum.g / sum.a), whole(sum.b / sum.a), whole(sum.a)};
}

}

Pixel ToPixel(Color color) {
    auto channel = [](float value) { return static_cast<uint8_t>(RoundToInt(Clamp01(value) * 255)); };
    return {channel(color.r), channel(color.g), channel(color.b), channel(color.a)};
}

Bitmap::Bitmap(int width, int height, Pixel fill)
    : width_(width), height_(height), pixels_(CheckedArea(width, height), fill) {}

Bitmap Bitmap::Scaled(int width, int height) const {
    Bitmap result(width, height);
    // `Place` needs at least one source pixel, else its clamp has an upper limit below the lower
    // one. The result stays transparent.
    if (pixels_.empty()) return result;
    for (int y = 0; y < height; ++y) {
        Between row = Place(y, height, height_);
        for (int x = 0; x < width; ++x) {
            Between column = Place(x, width, width_);
            auto along = [&](int line) {
                return glm::mix(Weighted(At(column.first, line)), Weighted(At(column.second, line)), column.share);
            };
            result.At(x, y) = Plain(glm::mix(along(row.first), along(row.second), row.share));
        }
    }
    return result;
}

}

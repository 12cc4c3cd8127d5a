#pragma once

#include <optional>
#include <vector>

#include "engine/math/Math.h"
#include "engine/picture/Bitmap.h"

namespace engine {

class Image;
class RawImage;

/// A point of an image's rectangle and the point of its picture that is seen there, both 0..1 with y up.
struct Pin {
    Vec2 at, uv;
};
/// A fan around its first pin.
using Patch = std::vector<Pin>;

/// The pieces in which an image is painted: whole, sliced, tiled or filled.
std::vector<Patch> ShapeOf(const Image& image);
/// Of a patch that stretches a few equal pixels without a clear one, such as the middle of a round-cornered box.
std::optional<Pixel> PlainColor(const Patch& patch, const Bitmap& picture);
/// A part that reaches beyond the texture repeats it.
std::vector<Patch> ShapeOf(const RawImage& image);

}

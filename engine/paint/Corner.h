#pragma once

#include <span>
#include <vector>

#include "engine/math/Math.h"
#include "engine/picture/Bitmap.h"

namespace engine {

/// Of a polygon that is painted.
struct Corner {
    /// In the end pixels of the target, with y up. Only cameras use z.
    Vec3 at;
    Pixel color;
    /// In the picture, 0..1 with y up.
    Vec2 uv;
};

Pixel Mix(Pixel a, Pixel b, float t);
/// One seen through the other.
Pixel Tinted(Pixel pixel, Pixel tint);

/// Negative when it runs clockwise.
float AreaOf(std::span<const Corner> polygon);
/// Leaves of a convex polygon what lies at least so far in a direction.
void Cut(std::vector<Corner>& polygon, Vec3 direction, float least);

}

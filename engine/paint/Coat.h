#pragma once

#include <optional>
#include <vector>

#include "engine/math/Math.h"
#include "engine/picture/Bitmap.h"

namespace engine {

class Graphic;

/// Where a graphic's own units lie on the target.
struct Placement {
    Vec2 origin, right, up;

    Vec2 Way(Vec2 local) const { return right * local.x + up * local.y; }
    Vec2 operator()(Vec2 local) const { return origin + Way(local); }
    bool Upright() const { return std::abs(right.y) + std::abs(up.x) < 1e-4f; }
};

/// One of the times that a graphic is painted: as a shadow, as a side of its outline, or as itself.
struct Coat {
    Placement place;
    Pixel tint;
    bool isShadow = false;

    /// What becomes of one of the graphic's colours. A shadow takes only its opacity.
    Pixel Of(Pixel color) const;
};

/// The lowest first, faded by the graphic's groups and tinted by its control's state; none when it is faded out.
std::vector<Coat> CoatsOf(const Graphic& graphic, const Placement& place);

}

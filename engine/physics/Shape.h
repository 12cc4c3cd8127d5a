#pragma once

#include <optional>

#include "engine/math/Bounds.h"

namespace engine {

/// A box blown up by a radius: without a size it is a sphere, with one long side a capsule, without a radius a box.
struct Shape {
    Vec3 center{0, 0, 0};
    Quat rotation{1, 0, 0, 0};
    /// Half the sides of the box inside.
    Vec3 half{0, 0, 0};
    float radius = 0;

    /// Its surface belongs to it.
    bool Contains(Vec3 point) const { return glm::distance(point, Nearest(point)) <= radius; }
    /// The point of the box inside that lies nearest.
    Vec3 Nearest(Vec3 point) const;
    Bounds GetBounds() const;
};

/// Where a shape on its way meets another one.
struct Meeting {
    /// So many times the way lie before it.
    float share;
    Vec3 point;
    /// From the one that was met towards the moving one.
    Vec3 normal;
    /// How deep they were in one another from the beginning.
    float depth;
};
/// Looks as far as `most` times the way.
std::optional<Meeting> Meet(Shape moving, Vec3 way, const Shape& other, float most = 1);

}

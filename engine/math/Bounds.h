/*
 * An axis-aligned box kept as two corners, from which centre and size are derived; min must not
 * exceed max on any axis, else Contains is false everywhere.
 */
#pragma once

#include "engine/math/Math.h"

namespace engine {

/// An upright box. Its faces belong to it.
struct Bounds {
    Vec3 min{0, 0, 0};
    Vec3 max{0, 0, 0};

    static Bounds Around(Vec3 center, Vec3 size) { return {center - size * 0.5f, center + size * 0.5f}; }

    bool operator==(const Bounds&) const = default;
    Vec3 Center() const { return (min + max) * 0.5f; }
    Vec3 Size() const { return max - min; }
    bool Contains(Vec3 point) const {
        return glm::all(glm::lessThanEqual(min, point)) && glm::all(glm::lessThanEqual(point, max));
    }
};

}

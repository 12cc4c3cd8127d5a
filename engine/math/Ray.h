#pragma once

#include <optional>

#include "engine/math/Math.h"

namespace engine {

/// A half line.
struct Ray {
    Vec3 origin{0, 0, 0};
    /// Of length 1.
    Vec3 direction{0, 0, 1};

    Vec3 At(float distance) const { return origin + direction * distance; }
    /// Where it meets the plane through `point`, strictly after its origin.
    std::optional<Vec3> Meet(Vec3 normal, Vec3 point = {0, 0, 0}) const {
        float approach = glm::dot(direction, normal);
        if (std::abs(approach) < 1e-6f) return {};
        float distance = glm::dot(point - origin, normal) / approach;
        if (distance <= 0) return {};
        return At(distance);
    }
};

}

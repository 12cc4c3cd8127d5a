#pragma once

#include "engine/math/Math.h"

namespace engine {

/// An upright rectangle given by its lower left corner and its size.
struct Area {
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Area&) const = default;
    Vec2 Min() const { return {x, y}; }
    Vec2 Max() const { return {x + width, y + height}; }
    Vec2 Size() const { return {width, height}; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    /// Its edges belong to it.
    bool Contains(Vec2 point) const {
        return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
    }
};

}

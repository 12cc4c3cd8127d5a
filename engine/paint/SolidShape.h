#pragma once

#include <vector>

#include "engine/render/Mesh.h"

namespace engine {

/// The surface of a kind of solid, one unit large and around the origin.
struct SolidShape {
    struct Point {
        Vec3 at, normal;
    };
    std::vector<Point> points;
    /// Convex, and clockwise when seen from outside.
    std::vector<std::vector<size_t>> faces;

    /// What is round gets so many corners.
    static SolidShape Of(Solid::Kind kind, bool flat, int corners, float hole);
};

}

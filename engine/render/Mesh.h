#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine {

/// A simple body, of which plain shapes are put together. One without height lies flat and is painted first.
struct Solid {
    /// A dome is the upper half of the ball of the same middle and size, open below.
    enum class Kind { Box, Ball, Dome, Tube, Cone, Ring };
    Kind kind = Kind::Box;
    Vec3 center{0, 0, 0};
    Vec3 size{1, 1, 1};
    /// In place of the material's.
    std::optional<Color> color;
    /// Degrees about its middle.
    Vec3 turn{0, 0, 0};
    /// The name of another colour of the material to take in place of the main one, if it has that.
    const char* tone = nullptr;
    /// Which bone of a skinned renderer carries it. None: each does.
    std::optional<size_t> bone;
    /// Of a ring, as a part of its width.
    float hole = 0.82f;
    /// Which of its renderer's materials it has.
    size_t slot = 0;
};

/// A shape of the app's content, known by its name.
struct Mesh {
    std::string name;
    std::vector<Solid> solids;
};

}

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine {

/// A simple body, of which plain shapes are put together. One without height lies flat and is painted first.
struct Solid {
    enum class Kind { Box, Ball, Tube, Cone };
    Kind kind = Kind::Box;
    Vec3 center{0, 0, 0};
    Vec3 size{1, 1, 1};
    /// In place of the material's.
    std::optional<Color> color;
};

/// A shape of the app's content, known by its name.
struct Mesh {
    std::string name;
    std::vector<Solid> solids;
};

}

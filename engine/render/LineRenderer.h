#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// Shows a line through points.
class LineRenderer : public Renderer {
public:
    std::vector<Vec3> points;
    /// In the world; lines on a canvas are as wide as a finger leaves them.
    float width = 0.08f;
};

}

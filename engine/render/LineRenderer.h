#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// Shows a line through points.
class LineRenderer : public Renderer {
public:
    std::vector<Vec3> points;
};

}

#pragma once

#include "engine/render/Texture.h"
#include "game/Namespaces.h"

namespace ui {

/// A line with round ends, in pixels from the upper left corner. One of no length is a disc.
struct Stroke {
    Vec2 from, to;
    float radius;
    Color color{};
};

/// A small built-in picture with smooth edges. Later strokes lie on earlier ones.
std::shared_ptr<Texture> DrawFigure(std::string name, int width, int height, const std::vector<Stroke>& strokes,
                                    Color ground = {1, 1, 1, 0});

}

/*
 * Builds the rectangle's four corners in one colour and passes them through the object's enabled
 * mesh effects in turn, each changing what the one before it left.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/IMeshEffect.h"

namespace engine {

std::vector<UiVertex> Graphic::Mesh() const {
    Vec2 min = GetRect().Min(), max = GetRect().Max();
    Pixel pixel = ToPixel(color);
    std::vector<UiVertex> corners{{min, pixel}, {{min.x, max.y}, pixel}, {max, pixel}, {{max.x, min.y}, pixel}};
    Owner().Each<Component>([&](Component& component) {
        auto* effect = component.Enabled() ? dynamic_cast<IMeshEffect*>(&component) : nullptr;
        if (effect) effect->ChangeMesh(corners);
    });
    return corners;
}

}

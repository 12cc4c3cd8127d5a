#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Lets the widgets of the canvas on the same object grow with the screen: the area they were designed for always fits
/// into its safe area, and the longer side of the screen shows more.
class CanvasScaler : public Component {
public:
    enum class Mode { ConstantPixels, WithScreen };

    Mode mode = Mode::WithScreen;
    Vec2 referenceResolution{750, 1335};

    /// Pixels in one unit, on a screen with so much room.
    float Factor(Vec2 room) const {
        if (mode == Mode::ConstantPixels) return 1;
        return std::min(room.x / referenceResolution.x, room.y / referenceResolution.y);
    }
};

}

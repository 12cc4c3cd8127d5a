#pragma once

#include "game/Namespaces.h"

namespace match {

/// Turns its object with the finger.
class DragRotator : public Component {
public:
    /// Degrees for each pixel.
    float horizontalSpeed = 2;
    bool dragging = false;

    void OnFrame() override;
};

}

#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Lets the widgets of the canvas on the same object take touches; those of a canvas further down need one of their
/// own. Remove it before the canvas.
class TouchReceiver : public Component {
public:
    void OnEnabled() override;
};

}

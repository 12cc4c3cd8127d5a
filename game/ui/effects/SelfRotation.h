#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Turns its object about its own forward axis.
class SelfRotation : public Component {
public:
    bool autoRotate = true;
    /// Degrees per second.
    float speed = 250;

    void Rotate(bool canRotate) { canRotate_ = canRotate; }

    void OnEnabled() override {
        if (autoRotate) Rotate(true);
    }
    void OnFrame() override {
        if (canRotate_) Place().Rotate({0, 0, speed * Time().FrameTime()});
    }

private:
    bool canRotate_ = false;
};

}

#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Turns its object clockwise, also while the game stands still.
class Turning : public Component {
public:
    float degreesPerSecond = 240;

    void OnFrame() override {
        angle_ = std::fmod(angle_ + degreesPerSecond * Time().UnscaledFrameTime(), 360.0f);
        Place().SetLocalRotation(glm::angleAxis(glm::radians(-angle_), Vec3(0, 0, 1)));
    }

private:
    float angle_ = 0;
};

}

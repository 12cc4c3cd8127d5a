/*
 * Counts the angle itself and sets it each frame, at 100 degrees per second whatever the frame
 * rate.
 */
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Turns its object about the world's upright axis.
class Rotate : public Component {
public:
    void OnStart() override { angle_ = Place().Euler(); }
    void OnFrame() override {
        constexpr float degreesPerSecond = 100;
        // Wrapping keeps the number small and exact: 359 plus 2 gives 1.
        angle_.y = std::fmod(angle_.y + degreesPerSecond * Time().FrameTime(), 360.0f);
        Place().SetEuler(angle_);
    }

private:
    Vec3 angle_{0, 0, 0};
};

}

#pragma once

#include "engine/scene/SceneObject.h"

namespace match {

/// Turns the barrel of the ball machine.
class BallMachineGunAim : public engine::Component {
public:
    static constexpr float ROTATION_SPEED = 5;

    /// Looks where the balls go.
    engine::Ref<engine::SceneObject> _cannonDirection;

    /// Turns it smoothly to these angles, in degrees.
    void UpdateRotation(engine::Vec3 target);
    engine::Vec3 GetCannonDirection() const;

    void OnDisabled() override { rotationRoutine_.Stop(); }

private:
    engine::Routine Turn(engine::Vec3 target);

    engine::Running rotationRoutine_;
};

}

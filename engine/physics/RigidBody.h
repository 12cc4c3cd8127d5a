#pragma once

#include <optional>

#include "engine/app/Clock.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// Lets its object, with all colliders on it and below, move through the world: led by code while it is kinematic, else
/// falling, bouncing and rolling by itself.
class RigidBody : public Component {
public:
    bool isKinematic = false;
    bool useGravity = true;
    float mass = 1;
    /// The part of the speed that is lost in a second.
    float drag = 0;
    float angularDrag = 0.05f;
    Vec3 velocity{0, 0, 0};
    /// Radians in a second around each axis.
    Vec3 angularVelocity{0, 0, 0};

    /// Leads a kinematic body there in this fixed step; what lies on the way is met.
    void MovePosition(Vec3 position) { target_ = position; }
    /// Acts for one fixed step; kinematic bodies feel none.
    void AddForce(Vec3 force) { AddImpulse(force * Clock::FixedStep); }
    /// Acts at once.
    void AddImpulse(Vec3 impulse);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Physics;
    std::optional<Vec3> target_;
};

}

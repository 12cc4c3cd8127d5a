/*
 * Turns impulses into velocity, and joins or leaves the current physics as the component is
 * enabled or disabled.
 */
#include "engine/physics/RigidBody.h"

#include "engine/physics/Physics.h"

namespace engine {

void RigidBody::AddImpulse(Vec3 impulse) {
    if (!isKinematic) velocity += impulse / mass;
}

void RigidBody::OnEnabled() { Physics::Current->Join(*this); }
void RigidBody::OnDisabled() { Physics::Current->Leave(*this); }

}

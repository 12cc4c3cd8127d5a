/*
 * Lists a collider with the current physics for as long as it is enabled.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Physics.h"

namespace engine {

void Collider::OnEnabled() { Physics::Current->Join(*this); }
void Collider::OnDisabled() { Physics::Current->Leave(*this); }

}

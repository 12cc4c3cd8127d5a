/*
 * Gives the ball as a shape in the world.
 */
#include "engine/physics/SphereCollider.h"

#include <glm/gtx/component_wise.hpp>

#include "engine/scene/SceneObject.h"

namespace engine {

Shape SphereCollider::GetShape() const {
    // The absolute value keeps the radius positive on a mirrored object: a scale of (1, -3, 2)
    // triples it.
    return {.center = Place().ToWorld(center), .radius = radius * glm::compMax(glm::abs(Place().Scale()))};
}

}

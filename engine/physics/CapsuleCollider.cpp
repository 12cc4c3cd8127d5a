/*
 * Describes the capsule as an upright line, rounded by the wider of its two sideways scales.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/scene/SceneObject.h"

namespace engine {

Shape CapsuleCollider::GetShape() const {
    Vec3 scale = glm::abs(Place().Scale());
    float wide = radius * std::max(scale.x, scale.z);
    // Radius 0.5 and height 2 leave 0.5 each way; a height below 1 leaves a ball.
    float straight = std::max(0.0f, height * scale.y * 0.5f - wide);
    return {Place().ToWorld(center), Place().Rotation(), {0, straight, 0}, wide};
}

}

/*
 * Gives the box in the world by half its size, whatever the scale's sign.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/scene/SceneObject.h"

namespace engine {

Shape BoxCollider::GetShape() const {
    return {Place().ToWorld(center), Place().Rotation(), glm::abs(size * Place().Scale()) * 0.5f, 0};
}

}

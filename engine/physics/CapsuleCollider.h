#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// An upright pillar with round ends, such as a player's body.
class CapsuleCollider : public Collider {
public:
    float radius = 0.5f;
    /// With both ends.
    float height = 2;

    Shape GetShape() const override;
};

}

#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// A ball. It stays one when its object is stretched, as large as the longest side demands.
class SphereCollider : public Collider {
public:
    float radius = 0.5f;

    Shape GetShape() const override;
};

}

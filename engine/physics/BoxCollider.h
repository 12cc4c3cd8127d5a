#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// A box that turns and grows with its object.
class BoxCollider : public Collider {
public:
    Vec3 size{1, 1, 1};

    Shape GetShape() const override;
};

}

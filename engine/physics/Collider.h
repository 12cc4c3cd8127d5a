#pragma once

#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"

namespace engine {

/// What things do when they touch; two surfaces meet in the middle.
struct PhysicsMaterial {
    /// 1 gives back all speed.
    float bounciness = 0;
    float friction = 0.6f;
};

/// Base of the shapes that bodies and rays meet. A trigger lets everything through and only tells who enters it.
class Collider : public Component {
public:
    /// As seen from the object.
    Vec3 center{0, 0, 0};
    bool isTrigger = false;
    PhysicsMaterial material;

    /// Where and how large it is in the world.
    virtual Shape GetShape() const = 0;
    Bounds GetBounds() const { return GetShape().GetBounds(); }
    bool Contains(Vec3 point) const { return GetShape().Contains(point); }

    void OnEnabled() override;
    void OnDisabled() override;
};

/// One thing touched another; the component that hears of it belongs to one of the two.
struct Contact {
    Collider& other;
    Vec3 point;
};

}

#pragma once

#include "engine/app/Global.h"
#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Collider;

/// Finds the colliders that the player taps, as the cameras show them.
class ColliderTaps {
public:
    ColliderTaps();

    /// The nearest one at this point of the screen; what a later camera shows lies on top.
    static Ref<Collider> At(Vec2 screenPoint);

    static inline Global<ColliderTaps> Current;

private:
    void Follow();
    Ref<Collider> pressed_;
};

}

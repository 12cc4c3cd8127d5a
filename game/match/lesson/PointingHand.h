#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace fue {

/// A hand that hops above what the player is to tap. Only while it hops it is seen.
class PointingHand : public Component {
public:
    /// It hops, and the object's place is where its finger points.
    Ref<SceneObject> hand;

    /// In pixels of the screen.
    void PointAt(Vec2 point) { Place().SetPosition(Vec3(point, 0)); }
    void Hop(float height, double seconds);
    void Hide();
};

}

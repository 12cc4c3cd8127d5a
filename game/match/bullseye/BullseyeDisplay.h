#pragma once

#include <array>

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenHandle.h"

namespace match {

/// The round target on the far court, made of three rings.
class BullseyeDisplay : public engine::Component {
public:
    // Set by the scene, the inner ring first.

    std::array<engine::Ref<engine::SceneObject>, 3> regions, hitVfx;

    void Initialize();
    void AnimateCircle(bool show);
    void SetPosition(engine::Vec3 position) { Place().SetPosition(position); }
    /// Sets out for a place, in a straight line. Tells how many seconds that takes; 0 when it stays.
    float SetTarget(engine::Vec3 position, float speed);
    /// The ring that a ball has hit, 0 for the inner one, or -1.
    int GetHitPosition(engine::Vec3 landingPosition);
    void Cleanup() { Owner().SetActive(false); }

private:
    engine::TweenHandle moveTween_;
};

}

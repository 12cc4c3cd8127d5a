#pragma once

#include <functional>

#include "engine/animation/Curve.h"
#include "engine/ui/Label.h"

namespace engine {
class Camera;
}

namespace match {

/// A damage that flies from a champ to the display of its health.
class FlyingDamageText : public engine::Component {
public:
    // Set by the template.

    engine::Ref<engine::Label> damageText;
    engine::Curve flyAnimationCurve = engine::Curve::Line(0, 0, 1, 1);
    float flyTime = 1.5f;

    /// The target lies on the canvas. Without a champ the text starts there.
    void Initialize(engine::Ref<engine::SceneObject> champ, engine::Ref<engine::Label> target, int damage,
                    std::function<void()> onComplete);
    /// Where a place in the world is seen on the canvas.
    static engine::Vec3 WorldToCanvasPosition(const engine::Rect& canvas, const engine::Camera& camera,
                                              engine::Vec3 position);
};

}

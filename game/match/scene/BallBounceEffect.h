#pragma once

#include "engine/render/MeshRenderer.h"

namespace match {

/// The mark that the ball leaves on the ground for a moment.
class BallBounceEffect : public engine::Component {
public:
    engine::Ref<engine::SceneObject> decal;
    engine::Ref<engine::MeshRenderer> decalRenderer;
    float showTime = 0.5f, fadeTime = 1.5f;

    /// Stretches it the way the ball came.
    void Initialize(engine::Vec3 velocity);

private:
    engine::Routine Hide();
};

}

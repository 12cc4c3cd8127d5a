#pragma once

#include "engine/animation/Animator.h"

namespace match {

/// A thing on the court that breaks when a ball hits it.
class Target : public engine::Component {
public:
    /// What is left of it; copied at each hit.
    engine::Ref<engine::SceneObject> brokenTarget;
    engine::Ref<engine::Animator> anim;

    void Hit();
};

}

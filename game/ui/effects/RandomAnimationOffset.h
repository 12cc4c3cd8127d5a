#pragma once

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets copies of one animation run out of step.
class RandomAnimationOffset : public Component {
public:
    void OnStart() override { Get<Animator>()->SetNormalizedTime(Chance().Range(0.0f, 1.0f)); }
};

}

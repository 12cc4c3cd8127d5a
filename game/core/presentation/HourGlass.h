#pragma once

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace core {

/// Turns while the player waits.
class HourGlass : public Component {
public:
    Ref<Animator> animator;

    /// From the beginning of its animation.
    void Show(bool show) {
        if (animator) animator->SetNormalizedTime(0);
        Owner().SetActive(show);
    }
    /// It has turned once.
    bool GetAnimationStatus() const { return animator && animator->NormalizedTime() > 1; }
};

}

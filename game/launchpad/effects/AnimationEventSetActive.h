#pragma once

#include "engine/animation/Animator.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Lets the events "SetOn" and "SetOff" of a clip switch its object.
class AnimationEventSetActive : public Component {
public:
    void SetOn() { Owner().SetActive(true); }
    void SetOff() { Owner().SetActive(false); }

    void OnCreated() override {
        auto animator = Get<Animator>();
        if (!animator) return;
        animator->On("SetOn", this, &AnimationEventSetActive::SetOn);
        animator->On("SetOff", this, &AnimationEventSetActive::SetOff);
    }
};

}

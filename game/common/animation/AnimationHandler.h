#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/common/animation/IAnimation.h"

namespace common {

/// Plays all animations of its object whenever that is shown, and rewinds them when it is hidden.
class AnimationHandler : public engine::Component {
public:
    void OnCreated() override { animations_ = Owner().GetAll<IAnimation>(); }
    void OnEnabled() override { ForEach(&IAnimation::Play); }
    void OnDisabled() override { ForEach(&IAnimation::Rewind); }

private:
    void ForEach(void (IAnimation::*operation)()) {
        for (auto& animation : animations_)
            if (animation) ((*animation).*operation)();
    }

    std::vector<engine::Ref<IAnimation>> animations_;
};

}

#pragma once

#include <string>

#include "game/Namespaces.h"

namespace match {

/// Starts an animation of its object a while after the scene.
class AnimationTest : public Component {
public:
    /// The animator's trigger.
    std::string animation;
    float waitTime = 0;

    void OnStart() override { StartRoutine(Play(waitTime)); }

private:
    Routine Play(float wait);
};

}

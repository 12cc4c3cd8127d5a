#pragma once

#include "engine/tween/Tween.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Slides its object up or down to one height.
class SlideEffect : public Component {
public:
    float duration = 0, endValue = 0;
    Ease ease{};
    std::function<void()> callback;

    void Move(std::function<void()> onComplete);
};

}

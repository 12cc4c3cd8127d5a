#pragma once

#include <limits>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "game/Namespaces.h"

namespace match {

/// Lets its object be seen and touched only while an animator plays one of these states.
class ShownDuring : public Component {
public:
    Ref<Animator> animator;
    std::vector<std::string> states;
    /// Seconds of the state.
    float atMost = std::numeric_limits<float>::max();
    /// Jumps up when the state begins.
    bool pops = false;

    void OnCreated() override;
    void OnLateFrame() override;
};

/// One frame's step of fading in or out, equally fast for all displays of a match.
void FadeTowards(CanvasGroup& group, bool shown);

}

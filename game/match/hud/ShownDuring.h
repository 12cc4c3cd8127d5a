#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/app/Clock.h"
#include "engine/ui/CanvasGroup.h"

namespace match {

/// Lets its object be seen only while an animator plays one of these states.
class ShownDuring : public engine::Component {
public:
    engine::Ref<engine::Animator> animator;
    std::vector<std::string> states{"Show"};

    void OnCreated() override {
        if (!animator) animator = Get<engine::Animator>();
        Owner().GetOrAdd<engine::CanvasGroup>()->alpha = 0;
    }
    void OnLateFrame() override {
        const engine::AnimationClip* clip = animator ? animator->Clip() : nullptr;
        bool shown = clip && std::find(states.begin(), states.end(), clip->State()) != states.end();
        auto group = Get<engine::CanvasGroup>();
        group->alpha = group->alpha + (shown ? 6.0f : -6.0f) * engine::Time().FrameTime();
    }
};

/// An animator whose object is seen for so long after "Show", or as long as that is set.
engine::Ref<engine::Animator> AppearOnShow(engine::SceneObject& object, const char* trigger = "Show",
                                           float seconds = 2);

}

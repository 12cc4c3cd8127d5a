#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "engine/app/Global.h"

namespace engine {

/// The enabled animators of one app; gives them their turn in every frame.
class Animators {
public:
    static inline Global<Animators> Enabled;

    Animators();
    void Add(Animator& animator) { animators_.push_back(&animator); }
    void Remove(Animator& animator);

private:
    void Frame();

    std::vector<Ref<Animator>> animators_;
    double gameTime_;
};

}

#pragma once

#include "engine/render/MeshRenderer.h"

namespace engine {

/// Plays animations that were baked into a mesh, by their numbers: for figures that are many and far away.
class MeshAnimator : public Component {
public:
    Ref<MeshRenderer> meshRenderer;
    float speed = 1;

    void Play(int animation) { Crossfade(animation, 0); }
    void Crossfade(int animation, float seconds) {
        animation_ = animation;
        fadeSeconds_ = seconds;
    }
    int Animation() const { return animation_; }
    /// How long the change to it takes.
    float FadeSeconds() const { return fadeSeconds_; }

private:
    int animation_ = 0;
    float fadeSeconds_ = 0;
};

}

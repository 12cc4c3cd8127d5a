#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenHandle.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets a button that wants attention hop.
class ButtonEffects_JumpStretchSqueeze : public Component {
public:
    static constexpr int Endless = -1;

    bool activeOnStartup = true;
    int numberOfLoops = 1;
    /// From the start of one hop to that of the next.
    float loopDelay = 1;
    float squishFactor = 0.2f;
    float jumpDuration = 0.5f;
    float jumpPower = 20;

    /// Until it is stopped.
    void StartAnimation();
    void StartAnimation(float newLoopDelay, float newJumpPower);
    /// A hop that is under way lands at once.
    void StopAnimation();

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override { hasLoopingTimeDisabled_ = hasAnimationRunning_; }

private:
    Routine AnimateJumpStretchSqueeze();
    TweenHandle Hop();

    Running hopping_;
    TweenHandle sequenceJumpStretchSqueeze_;
    Vec3 landing_{0, 0, 0};
    int currentLoopCount_ = 0;
    bool hasPlace_ = false, hasLoopingTimeDisabled_ = false, hasAnimationRunning_ = false;
};

}

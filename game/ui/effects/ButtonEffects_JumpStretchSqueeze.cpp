/*
 * Runs a routine that starts a hop, waits and repeats until the count is reached or, when endless,
 * until it is stopped. OnStart uses the count that is set, while StartAnimation makes it endless.
 * OnDisabled notes whether it was running, and OnEnabled then starts it anew.
 */
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"

#include "engine/tween/Tween.h"

namespace ui {

void ButtonEffects_JumpStretchSqueeze::OnStart() {
    if (activeOnStartup && !hopping_) StartRoutine(hopping_, AnimateJumpStretchSqueeze());
}

void ButtonEffects_JumpStretchSqueeze::OnEnabled() {
    if (hasLoopingTimeDisabled_ && hasAnimationRunning_) StartAnimation();
}

void ButtonEffects_JumpStretchSqueeze::StartAnimation() {
    StopAnimation();
    // Must follow StopAnimation, which sets the count to 0; with that the loop would end before
    // its first hop.
    numberOfLoops = Endless;
    if (Owner().ActiveInHierarchy()) StartRoutine(hopping_, AnimateJumpStretchSqueeze());
}

void ButtonEffects_JumpStretchSqueeze::StartAnimation(float newLoopDelay, float newJumpPower) {
    loopDelay = newLoopDelay;
    jumpPower = newJumpPower;
    StartAnimation();
}

void ButtonEffects_JumpStretchSqueeze::StopAnimation() {
    // Completing the hop brings the button down and back to its scale. The emptied handle makes
    // the next hop read its landing place afresh.
    std::exchange(sequenceJumpStretchSqueeze_, {}).Complete();
    numberOfLoops = 0;
    hasLoopingTimeDisabled_ = hasAnimationRunning_ = false;
    hopping_.Stop();
}

Routine ButtonEffects_JumpStretchSqueeze::AnimateJumpStretchSqueeze() {
    hasAnimationRunning_ = true;
    // A new page has no layout yet.
    if (!std::exchange(hasPlace_, true)) co_await EndOfFrame();
    while (numberOfLoops == Endless || currentLoopCount_ < numberOfLoops) {
        // Only a rectangle has a place to come back to. A hop that begins in the air lands where the one before does.
        if (!sequenceJumpStretchSqueeze_) landing_ = Place().GetRect() ? Place().LocalPosition() : Vec3(0);
        sequenceJumpStretchSqueeze_ = Hop();
        ++currentLoopCount_;
        co_await Seconds(loopDelay);
    }
}

// Each step is inserted at its own second. With a jump of 0.5 the button flattens until 0.1,
// stretches until 0.3 while it jumps from 0.1 to 0.6, flattens until 0.8 and is back at scale 1
// after 1 second, which is also the default `loopDelay`.
TweenHandle ButtonEffects_JumpStretchSqueeze::Hop() {
    TweenSequence hop;
    // With `by` at 0.2 it is 1.2 wide and 0.8 high; a negative value makes it narrow and tall.
    auto squash = [&](double at, float by, double seconds) {
        hop.Insert(at, Tween::ScaleX(this, 1 + by, seconds)).Insert(at, Tween::ScaleY(this, 1 - by, seconds));
    };
    squash(0, squishFactor, 0.1);
    squash(0.1, -squishFactor, 0.2);
    hop.Insert(0.1, Tween::JumpLocal(this, landing_, jumpPower, 1, jumpDuration).Ease(Ease::InOutSine));
    squash(0.1 + jumpDuration, squishFactor, 0.2);
    squash(0.3 + jumpDuration, 0, 0.2);
    return hop;
}

}

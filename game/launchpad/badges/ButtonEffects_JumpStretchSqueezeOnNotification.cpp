/*
 * Starts the button's effect at the badge's first animation signal and stops it when the badge is
 * disabled; a flag swallows the signals in between.
 */
#include "game/launchpad/badges/ButtonEffects_JumpStretchSqueezeOnNotification.h"

namespace launchpad {

void ButtonEffects_JumpStretchSqueezeOnNotification::OnStart() {
    if (!notificationUI) return;
    notificationUI->OnNotificationDisabled.Add(this, &ButtonEffects_JumpStretchSqueezeOnNotification::Reset);
    notificationUI->OnAnimTriggered.Add(this, &ButtonEffects_JumpStretchSqueezeOnNotification::Begin);
    // Begins from a stopped effect and a cleared flag.
    Reset();
}

void ButtonEffects_JumpStretchSqueezeOnNotification::Begin() {
    if (!std::exchange(isAnimationStarted_, true) && buttonEffects) buttonEffects->StartAnimation();
}

void ButtonEffects_JumpStretchSqueezeOnNotification::Reset() {
    if (buttonEffects) buttonEffects->StopAnimation();
    isAnimationStarted_ = false;
}

}

/*
 * Repeats an animator trigger from the badge's animation signal until the badge is disabled.
 */
#include "game/launchpad/badges/ButtonAnimationOnNotification.h"

#include "engine/routine/Calls.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

void ButtonAnimationOnNotification::OnStart() {
    if (!notificationUI) return;
    notificationUI->OnNotificationDisabled.Add(this, &ButtonAnimationOnNotification::Reset);
    notificationUI->OnAnimTriggered.Add(this, &ButtonAnimationOnNotification::Restart);
}

void ButtonAnimationOnNotification::Restart() {
    // An inactive button starts no routine; the badge's next signal tries again.
    if (!animator || !Owner().ActiveInHierarchy()) return;
    auto pulse = [this] { Trigger(animator, triggerName); };
    StartRoutine(animateRoutine_, CallEvery(animationFrequency, pulse));
    // Fires at once, in step with the badge's signal.
    pulse();
}

}

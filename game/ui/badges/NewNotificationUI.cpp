/*
 * Turns the look of a badge into active and inactive marks and runs its pulse. Showing activates
 * the view's own object, and hiding deactivates it, which stops the pulse through `OnDisabled`. A
 * stored text reaches the label with the next look that uses it.
 */
#include "game/ui/badges/NewNotificationUI.h"

#include "engine/routine/Calls.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

using enum NewNotificationType;

void NewNotificationUI::ShowNotification(NewNotificationType type) {
    Owner().SetActive(true);
    bool isWritten = type == NOTIFICATION_TEXT || type == NOTIFICATION_NUMBER;
    if (isWritten || type == NOTIFICATION_DEFAULT) {
        SetText(infoText, notificationInfo_);
        SetVisible(infoText, !notificationInfo_.empty());
    }
    // The default look keeps the marks as they stand.
    if (type == NOTIFICATION_DEFAULT) return;
    SetVisible(notificationNumber, isWritten);
    SetVisible(notificationNew, type == NOTIFICATION_NEW);
    SetVisible(notificationAlert, type == NOTIFICATION_ALERT);
    SetVisible(notificationUpgrade, type == NOTIFICATION_UPGRADE);
}

void NewNotificationUI::HideNotification() {
    OnNotificationDisabled();
    Owner().SetActive(false);
    SetText(infoText, "");
}

void NewNotificationUI::OnDisabled() {
    OnNotificationDisabled();
    StopAnimating();
}

void NewNotificationUI::SetAnimateAllowed(bool allowed) {
    animate = allowed;
    // Permission alone is not enough: a hidden badge is stopped too.
    animate&& IsActive() ? StartAnimating() : StopAnimating();
}

void NewNotificationUI::StartAnimating() {
    // The `animating_` check keeps a repeated call from restarting the interval and pulsing out of
    // turn.
    if (!animate || animating_ || !Get<Animator>() || !IsActive()) return;
    animating_ = true;
    StartRoutine(animateRoutine_, CallEvery(animationFrequency, [this] { Pulse(); }));
    Pulse();
}

void NewNotificationUI::StopAnimating() {
    animating_ = false;
    animateRoutine_.Stop();
}

void NewNotificationUI::Pulse() {
    Trigger(Get<Animator>(), triggerName);
    OnAnimTriggered();
}

}

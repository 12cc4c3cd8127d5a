#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "game/ui/badges/INotification.h"

namespace launchpad {

/// What is seen of a badge: one of four marks, a text and a pulse.
class NewNotificationUI : public Component {
public:
    Event<> OnAnimTriggered, OnNotificationDisabled;
    Ref<Label> infoText;
    bool animate = true;
    /// Seconds from one pulse to the next.
    float animationFrequency = 3;
    std::string triggerName = "Pulse";
    Ref<SceneObject> notificationNumber, notificationNew, notificationAlert, notificationUpgrade;

    void ShowNotification(NewNotificationType type);
    void HideNotification();
    /// It is written when the badge is shown next.
    void SetNotificationInfo(std::string info) { notificationInfo_ = std::move(info); }
    bool IsActive() const { return Owner().ActiveInHierarchy(); }
    void SetAnimateAllowed(bool allowed);
    void StartAnimating();
    void StopAnimating();

    void OnDisabled() override;

private:
    void Pulse();

    std::string notificationInfo_;
    bool animating_ = false;
    Running animateRoutine_;
};

}

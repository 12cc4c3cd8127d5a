#pragma once

#include "game/ui/badges/NewNotificationUI.h"

namespace launchpad {

/// Lets a button pulse in step with its badge, for as long as that shows.
class ButtonAnimationOnNotification : public Component {
public:
    Ref<Animator> animator;
    Ref<NewNotificationUI> notificationUI;
    std::string triggerName = "Pulse";
    float animationFrequency = 3;

    void OnStart() override;

private:
    void Restart();
    void Reset() { animateRoutine_.Stop(); }

    Running animateRoutine_;
};

}

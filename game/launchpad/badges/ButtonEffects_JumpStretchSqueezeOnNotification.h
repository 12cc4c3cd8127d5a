#pragma once

#include "game/ui/badges/NewNotificationUI.h"
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"

namespace launchpad {

/// Lets a button hop from its badge's first pulse until the badge goes.
class ButtonEffects_JumpStretchSqueezeOnNotification : public Component {
public:
    Ref<NewNotificationUI> notificationUI;
    Ref<ButtonEffects_JumpStretchSqueeze> buttonEffects;

    void OnStart() override;

private:
    void Begin();
    void Reset();

    bool isAnimationStarted_ = false;
};

}

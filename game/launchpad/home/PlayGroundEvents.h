#pragma once

#include <limits>

#include "engine/ui/Button.h"
#include "game/launchpad/home/LockTooltip.h"

namespace launchpad {

/// Locks a button of the home page until the player's level opens at least one event.
class PlayGroundEvents : public Component {
public:
    Ref<Button> button;
    Ref<SceneObject> lockIcon;
    LockTooltip tooltip;
    /// Off: it is the events button.
    bool playButton = false;

    // As they were when the button was enabled. Without any event no level is high enough.
    int MinUnlockLevel() const { return minUnlockLevel_; }
    bool IsEventLocked() const { return isEventLocked_; }

    void OnEnabled() override;
    void OnDisabled() override { button->onClick.Remove(this, &PlayGroundEvents::OnClick); }

private:
    static constexpr int NoEvents = std::numeric_limits<int>::max();

    void OnClick();

    int minUnlockLevel_ = 0;
    bool isEventLocked_ = true;
};

}

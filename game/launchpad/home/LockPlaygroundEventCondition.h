#pragma once

#include "engine/ui/Button.h"
#include "game/launchpad/home/LockTooltip.h"

namespace launchpad {

/// Locks a button of the home page until the level at which the daily quests open.
class LockPlaygroundEventCondition : public Component {
public:
    Ref<SceneObject> lockIconImage;
    Ref<Button> button;
    LockTooltip tooltip;

    void OnEnabled() override;
    void OnDisabled() override { button->onClick.Remove(this, &LockPlaygroundEventCondition::ShowTooltip); }

private:
    void ShowTooltip();
};

}

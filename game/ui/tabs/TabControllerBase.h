#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/tabs/SubTabs.h"

namespace launchpad {

/// The sub-tabs of a screen outside the lobby's strip.
class TabControllerBase : public Component, public SubTabs {
public:
    virtual void Initialize() { OpenChosenTab(); }
    virtual void Reset() {
        ForgetChoice();
        SelectedTabName = TabToInitialize;
    }
};

}

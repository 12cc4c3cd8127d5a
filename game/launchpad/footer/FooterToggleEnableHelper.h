#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Keeps a button of the footer switched off until what lies behind it is there.
class FooterToggleEnableHelper : public Component {
public:
    virtual void Initialize() = 0;
    virtual bool WaitUntil() = 0;

    void OnStart() override;

private:
    Routine EnableWhenReady();
};

/// Waits for the player's champs.
class CharactersLoadingToggleEnableHelper : public FooterToggleEnableHelper {
public:
    void Initialize() override {}
    bool WaitUntil() override;
};

}

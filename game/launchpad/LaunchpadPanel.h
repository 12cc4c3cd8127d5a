#pragma once

#include "game/ui/panel/Panel.h"

namespace engine {
class Button;
class Label;
}

namespace launchpad {

/// The signed-in player's home: his name and his champ, a match against a bot, and the way out.
class LaunchpadPanel : public Panel {
public:
    Ref<Label> userName, champName;
    /// Waits for the player's champs.
    Ref<Button> play;
    Ref<Button> logOut;

    /// Its template.
    static void Register();

    void OnEnabled() override;

private:
    Routine ShowChamp();
};

}

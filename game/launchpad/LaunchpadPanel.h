#pragma once

#include "game/ui/panel/Panel.h"

namespace engine {
class Button;
class Label;
class Rect;
}
namespace character {
class CharacterSpawner;
}

namespace launchpad {

/// The signed-in player's home: his name and his champs, a match against a bot, and the way out.
class LaunchpadPanel : public Panel {
public:
    Ref<Label> userName, champName;
    /// These wait for the player's champs. The one that the arrows bring to the middle is the one that plays.
    Ref<Button> play, previous, next;
    Ref<Button> logOut;
    /// Where a drag spins the champ.
    Ref<Rect> champArea;

    /// Its template.
    static void Register();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void ShowPrevious() { Step(false); }
    void ShowNext() { Step(true); }
    void Step(bool forward);
    void WakeChamp();
    void ShowChamp();

    Ref<character::CharacterSpawner> spawner_;
    Subscription selection_;
};

}

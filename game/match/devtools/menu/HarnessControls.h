#pragma once

#include "game/Namespaces.h"

namespace match {

class CharacterSelector;
class CheatHUD;
class DebugBotConfigUI;

/// The harness scene's own buttons, which open what hides itself: the menu, the cheats, the bot's settings, and the
/// player's figures.
class HarnessControls : public Component {
public:
    /// Above the menu, which has room for them: so far below the safe area's edge, and so high.
    static constexpr int order = 12;
    static constexpr float above = 100, height = 100;

    Ref<CharacterSelector> menu;
    Ref<CheatHUD> cheats;
    Ref<DebugBotConfigUI> bots;

    static Ref<HarnessControls> Make(const Ref<CharacterSelector>& menu);

    void ToggleMenu();
    void ToggleCheats();
    /// When the menu has hidden itself after a match.
    void ReturnToMenu() { StartRoutine(OpenMenu(0.4)); }

    void OnStart() override { StartRoutine(Begin()); }

private:
    Routine Begin();
    Routine OpenMenu(double delay);
    void JoinMatchScene();
};

}

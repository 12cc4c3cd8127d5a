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
    /// Holds the buttons. A lesson needs its place.
    Ref<SceneObject> bar;

    static Ref<HarnessControls> Make(const Ref<CharacterSelector>& menu);

    void ToggleMenu();
    void ToggleCheats();
    /// Ends the match, if there still is one.
    void ReturnToMenu() { StartRoutine(Return()); }

    void OnStart() override { StartRoutine(Begin()); }
    void OnFrame() override;

private:
    Routine Begin();
    Routine Return();
    Routine OpenMenu(double delay);
    void JoinMatchScene();
};

}

#pragma once

#include "engine/ui/Label.h"
#include "game/character/ItemList.h"

namespace match {

/// Shows what gear and abilities add to the player's stats at the moment.
class DebugOptions : public Component {
public:
    static inline Global<Ref<DebugOptions>> Instance;

    bool opponentMode = false;
    Ref<Label> forehandVal, backhandVal, agilityVal, accuracyVal, botIndexVal;
    Ref<SceneObject> debugMenu, toggleButton;
    character::Item playerStats, opponentStats;
    int botIndex = 1;
    bool show = false;

    void ToggleShow();
    void UpdateMode(bool opponent) { opponentMode = opponent; }
    const character::Item& statsMode() const { return opponentMode ? opponentStats : playerStats; }
    /// A person's stats aren't changed.
    static bool noEdit();
    void DebugBotIndex(bool add) { botIndex += add ? 1 : -1; }

    void OnCreated() override;
    void OnFrame() override;
};

}

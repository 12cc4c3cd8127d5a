/*
 * Writes the current gear stats to the labels in each frame and folds the menu in and out. One
 * instance is kept: a later one destroys its own object when created.
 */
#include "game/match/devtools/overlays/DebugOptions.h"

#include "game/gear/GearAbilityManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

using gear::GearAbilityManager;

void DebugOptions::OnCreated() {
    if (*Instance && *Instance != this) return Destroy(&Owner());
    Instance = this;
}

void DebugOptions::OnFrame() {
    auto whole = [](float value) { return Fill("{0:0}", value); };
    SetText(forehandVal, whole(GearAbilityManager::Power()));
    SetText(backhandVal, whole(GearAbilityManager::Stamina()));
    SetText(agilityVal, whole(GearAbilityManager::Mobility()));
    SetText(accuracyVal, whole(GearAbilityManager::Accuracy()));
    SetText(botIndexVal, ToText(botIndex));
}

void DebugOptions::ToggleShow() {
    show = !show;
    debugMenu->SetActive(show);
    // Half a turn while the menu is open.
    toggleButton->transform.SetLocalEuler({0, 0, show ? 180 : 0});
}

// True only for a match whose opponent has no bot; without a match or an opponent it is false.
bool DebugOptions::noEdit() {
    Ref<GameInstance> match = GameManager::CurrentGame();
    return match && match->opponent && !match->opponent->bot;
}

}

/*
 * Tells whether the player has activated stat mods, with no manager counting as none, and brings
 * up the gear buttons on the HUD of a match scene that must exist.
 */
#include "game/match/lesson/AbilityButtons.h"

#include "game/gear/GearAbilityManager.h"
#include "game/match/scene/GameManager.h"
#include "game/ui/OptionalParts.h"

namespace fue {

bool HasAbilities() {
    auto abilities = *gear::GearAbilityManager::Instance;
    return abilities && !abilities->PlayerActivatedStatMods.IsEmpty();
}

void ShowAbilityButtons() {
    match::GameManager& scene = **match::GameManager::Instance;
    scene.gearAbilityUi->InitializeGearHUD();
    Trigger(scene.hudAnimator, "ShowActiveGearButtons");
}

}

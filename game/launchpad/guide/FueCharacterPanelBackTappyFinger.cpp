/*
 * Waits until a gear details popup has closed and the ability hint is completed, then points at
 * the back button. Completion comes from the panel's OnHide, not from the tap, so any way out
 * counts. The popup flag is never reset.
 */
#include "game/launchpad/guide/FueCharacterPanelBackTappyFinger.h"

#include "game/fue/FueManager.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/inventory/gear/popups/GearDetailsPopup.h"
#include "game/launchpad/guide/FueHintGearAbilityUnlock.h"

namespace fue {

void FueCharacterPanelBackTappyFinger::OnCreated() {
    inventory::GearDetailsPopup::onCloseGearDetailsPopup->Add(
        this, &FueCharacterPanelBackTappyFinger::OnCloseGearDetailsPopup);
}

bool FueCharacterPanelBackTappyFinger::IsWanted() {
    return isGearPopupClosed_ && FueManager::Instance()->IsFueStepCompleted(FueHintGearAbilityUnlock::StepName);
}

void FueCharacterPanelBackTappyFinger::OnShown() {
    listeners_.push_back(character::CharacterInfoPanel::OnHide->Add([this](UiPage, bool) { Complete(); }));
}

}

/*
 * Offers the hint while an upgrade is on display and affordable, completes it on the level-up
 * event, and puts it off until the step is disabled once the player dismisses it.
 */
#include "game/inventory/guide/FueChampUpgrade.h"

#include "game/character/CharactersModelInfoUseCase.h"

namespace fue {

bool FueChampUpgrade::IsWanted() {
    return !isPutOff_ && upgradeInfoView->IsDisplayed() && upgradeInfoView->UpgradeAvailable() &&
           upgradeInfoView->CanPay();
}

void FueChampUpgrade::OnShown() {
    // The step can be shown again after a wait, and the handler must be added just once.
    if (std::exchange(isListening_, true)) return;
    character::CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent->Add(
        this, &FueChampUpgrade::OnCharacterLevelUpSuccess);
}

void FueChampUpgrade::OnDisabled() {
    isPutOff_ = false;
    LobbyStep::OnDisabled();
}

void FueChampUpgrade::OnContinue() {
    isPutOff_ = true;
    WaitAgain();
}

}

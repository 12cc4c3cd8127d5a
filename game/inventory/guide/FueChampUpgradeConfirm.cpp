/*
 * Remembers that an upgrade has succeeded while this object was active in the scene, and forgets
 * it when the step is disabled.
 */
#include "game/inventory/guide/FueChampUpgradeConfirm.h"

#include "game/battle/results/scripts/ChampProgressViews.h"

namespace fue {

void FueChampUpgradeConfirm::OnCreated() {
    battle::ICharacterUpgradeInfoView::OnUpgradeFlowComplete->Add(this, &FueChampUpgradeConfirm::OnUpgradeSuccess);
}

void FueChampUpgradeConfirm::OnDisabled() {
    isUpgraded_ = false;
    LobbyStep::OnDisabled();
}

}

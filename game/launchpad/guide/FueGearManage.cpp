/*
 * Points at the card's manage button after the equip step, and completes when ManageButtonClicked
 * is raised.
 */
#include "game/launchpad/guide/FueGearManage.h"

#include "game/character/CharacterModelInfo.h"
#include "game/fue/FueManager.h"
#include "game/launchpad/guide/FueGearEquip.h"

namespace fue {

bool FueGearManage::IsWanted() {
    // Target comes before the upgrade test because it also proves that Card isn't null.
    return FueManager::Instance()->IsFueStepCompleted(FueGearEquip::StepName) && Target() &&
           character::CharacterModelInfo::CanUpgradeGear(Card()->CharacterInfoData);
}

Ref<Rect> FueGearManage::Target() {
    auto card = Card();
    return card && card->manageButton ? card->manageButton->Get<Rect>() : nullptr;
}

void FueGearManage::OnShown() {
    listeners_.push_back(inventory::CharacterGearInfoCard::ManageButtonClicked->Add([this] { Complete(); }));
}

}

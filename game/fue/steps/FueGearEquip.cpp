/*
 * Points at the gear info card until its equip button is clicked, and completes early when the
 * card's slot is already filled.
 */
#include "game/fue/steps/FueGearEquip.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/fue/steps/SlotChoice.h"
#include "game/ui/OptionalParts.h"

namespace fue {

bool FueGearEquip::IsWanted() {
    auto card = Card();
    if (card && SlotChoice::IsFilled(card->CharacterInfoData->gearSubType)) return Complete(), false;
    return static_cast<bool>(card);
}

Ref<Rect> FueGearEquip::Target() {
    auto card = Card();
    return card ? card->Get<Rect>() : nullptr;
}

void FueGearEquip::OnShown() {
    listeners_.push_back(inventory::CharacterGearInfoCard::EquipButtonClicked->Add([this] { Complete(); }));
    // Remembered so that hiding unlocks this same button, whatever Card() gives by then.
    manageButton_ = Card()->manageButton;
    SetInteractable(manageButton_, false);
}

void FueGearEquip::OnHidden() { SetInteractable(manageButton_, true); }

}

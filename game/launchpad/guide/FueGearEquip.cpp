/*
 * Leads the player to put on a piece that is free, and completes when EquipButtonClicked is
 * raised.
 */
#include "game/launchpad/guide/FueGearEquip.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/launchpad/guide/SlotChoice.h"
#include "game/ui/OptionalParts.h"

namespace fue {

bool FueGearEquip::IsWanted() {
    auto card = Card();
    // With a piece of this kind already worn there is nothing to teach, so the step completes
    // unshown.
    if (card && SlotChoice::IsFilled(card->CharacterInfoData->gearSubType)) return Complete(), false;
    return static_cast<bool>(FreeCard());
}

// A tap on a piece that another champ wears would take it from him.
Ref<inventory::CharacterGearInfoCard> FueGearEquip::FreeCard() const {
    if (!Card()) return nullptr;
    for (const auto& card : racketGearInfo->Owner().GetAllInChildren<inventory::CharacterGearInfoCard>())
        if (!card->IsDefaultGear && !card->IsEquippedByInactiveChamp) return card;
    return nullptr;
}

Ref<Rect> FueGearEquip::Target() {
    auto card = FreeCard();
    return card ? card->Get<Rect>() : nullptr;
}

void FueGearEquip::OnShown() {
    listeners_.push_back(inventory::CharacterGearInfoCard::EquipButtonClicked->Add([this] { Complete(); }));
    // The button is remembered because FreeCard may give another card, or none, by the time
    // OnHidden has to switch it on again.
    manageButton_ = FreeCard()->manageButton;
    SetInteractable(manageButton_, false);
}

void FueGearEquip::OnHidden() { SetInteractable(manageButton_, true); }

}

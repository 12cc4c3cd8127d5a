/*
 * Asks for a tap on a gear slot, and completes on a click on any of them.
 */
#include "game/launchpad/guide/FueGearSlotEquip.h"

#include "game/character/CharacterModelInfo.h"
#include "game/launchpad/guide/SlotChoice.h"

namespace fue {

bool FueGearSlotEquip::IsWanted() {
    // Without gear data the step just waits; it isn't completed, so it can still be wanted later.
    if (character::CharacterModelInfo::Instance()->GearModelInfoDatas.empty()) return false;
    const character::GearSlots* locked = SlotChoice::Locked();
    if ((locked && locked->gearSubType == "Racket") || SlotChoice::Worn() > 0) return Complete(), false;
    return true;
}

void FueGearSlotEquip::OnShown() {
    listeners_.push_back(inventory::GearSlot::OnGearSlotClicked->Add([this](gear::GearCategory) { Complete(); }));
}

}

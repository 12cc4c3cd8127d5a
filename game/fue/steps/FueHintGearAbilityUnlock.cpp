/*
 * Events of the gear screens keep two pieces of state up to date, whether the gear list is open
 * and what was worn at the last unlock. IsWanted reads them.
 */
#include "game/fue/steps/FueHintGearAbilityUnlock.h"

#include "engine/routine/Calls.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/fue/steps/SlotChoice.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"

namespace fue {

void FueHintGearAbilityUnlock::OnCreated() {
    // Not kept in listeners_, which Hide empties: these must be heard while the hint isn't
    // showing, too.
    inventory::GearSlot::OnGearSlotClicked->Add(this, &FueHintGearAbilityUnlock::OnGearSlotClicked);
    inventory::CharacterInventoryGearInfo::OnGearInventoryClose->Add(this,
                                                                     &FueHintGearAbilityUnlock::OnGearInventoryClose);
    inventory::GearSlotUnlockPopup::OnGearSlotUnlocked->Add(this, &FueHintGearAbilityUnlock::OnGearSlotUnlocked);
}

void FueHintGearAbilityUnlock::OnGearSlotUnlocked() { wornAtUnlock_ = SlotChoice::Worn(); }

bool FueHintGearAbilityUnlock::IsWanted() {
    if (isGearListOpen_ || !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_GEAR_EQUIP_POST_SLOT_UNLOCK))
        return false;
    const character::GearSlots* slot = SlotChoice::Unlocked();
    // With wornAtUnlock_ at 2, a Worn() of 3 makes the hint due.
    return !slot || !SlotChoice::HasGearFor(*slot) || SlotChoice::Worn() > wornAtUnlock_;
}

void FueHintGearAbilityUnlock::OnShown() {
    // front() needs a dialog; Run calls OnShown only after Words() has found one.
    const int seconds = StepData.DialogBoxes.front().DisplayTime;
    if (seconds > 0) StartRoutine(closing_, CallAfter(seconds, WhileAlive(this, [this] { Complete(); })));
}

}

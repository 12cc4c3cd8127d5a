/*
 * Shows its hint after the post-unlock step, once the champ wears more than he did at the last
 * opening, or when there is nothing he could put on.
 */
#include "game/launchpad/guide/FueHintGearAbilityUnlock.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/launchpad/guide/SlotChoice.h"

namespace fue {

void FueHintGearAbilityUnlock::OnCreated() {
    inventory::GearSlotUnlockPopup::OnGearSlotUnlocked->Add(this, &FueHintGearAbilityUnlock::OnGearSlotUnlocked);
}

void FueHintGearAbilityUnlock::OnGearSlotUnlocked() { wornAtUnlock_ = SlotChoice::Worn(); }

bool FueHintGearAbilityUnlock::IsWanted() {
    if (gearList->Owner().ActiveInHierarchy() ||
        !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_GEAR_EQUIP_POST_SLOT_UNLOCK))
        return false;
    const character::GearSlots* slot = SlotChoice::Unlocked();
    // Without an opening in this session wornAtUnlock_ stays 0, so one worn piece is enough; after
    // an opening with 1 worn, it takes 2.
    return !slot || !SlotChoice::HasGearFor(*slot) || SlotChoice::Worn() > wornAtUnlock_;
}

}

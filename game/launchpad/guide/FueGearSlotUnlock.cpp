/*
 * Points at a locked gear slot while the list of gear is hidden, the remote switch is on and the
 * player can open it. The popup's opening completes the step, whether or not the slot is then
 * opened. When neither slot is locked, the step completes without showing.
 */
#include "game/launchpad/guide/FueGearSlotUnlock.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/launchpad/guide/SlotChoice.h"

namespace fue {

bool FueGearSlotUnlock::IsWanted() {
    if (gearList->Owner().ActiveInHierarchy()) return false;
    const character::GearSlots* slot = SlotChoice::Locked();
    if (!slot) return Complete(), false;
    return Target() && GameServices::RemoteConfig().GetBool(RemoteConfig::GEAR_SLOT_LOCKED) &&
           SlotChoice::CanOpen(*slot);
}

Ref<Rect> FueGearSlotUnlock::Target() { return SlotChoice::ViewOf(SlotChoice::Locked(), gearSlots); }

void FueGearSlotUnlock::OnShown() {
    listeners_.push_back(inventory::GearSlotUnlockPopup::OnPopupOpened->Add([this] { Complete(); }));
}

}

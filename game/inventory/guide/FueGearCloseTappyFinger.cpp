/*
 * Lets the finger appear once the upgrade popup's particles have finished, and completes the step
 * when the piece's details close. A stored flag records that this has happened, so later closings
 * leave the list of gear open.
 */
#include "game/inventory/guide/FueGearCloseTappyFinger.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/fue/FueManager.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/popups/GearUpgradePopup.h"

namespace fue {

void FueGearCloseTappyFinger::OnCreated() {
    inventory::GearUpgradePopup::onParticleVfxFinished->Add(this, &FueGearCloseTappyFinger::OnParticleVfxFinished);
    inventory::GearDetailsPopup::onCloseGearDetailsPopup->Add(this, &FueGearCloseTappyFinger::OnCloseGearDetailsPopup);
}

bool FueGearCloseTappyFinger::IsWanted() {
    if (!isGearUpgraded_) return false;
    // The comma completes the step and still returns false, so a player with the stored flag sees
    // no finger.
    if (ReaderWriter::GetBool(Constant::FUE_GEAR_CLOSE_FINGER_TAP_SEEN)) return Complete(), false;
    return true;
}

// The list only closes for a player who is being guided.
void FueGearCloseTappyFinger::OnCloseGearDetailsPopup() {
    if (!FueManager::Instance()->IsStillToCome(Name) || ReaderWriter::GetBool(Constant::FUE_GEAR_CLOSE_FINGER_TAP_SEEN))
        return;
    // Stored before the list is told to close, so that anything which leads back here returns
    // early.
    ReaderWriter::SetBool(Constant::FUE_GEAR_CLOSE_FINGER_TAP_SEEN, true);
    Complete();
    inventory::CharacterInventoryGearInfo::OnGearInventoryClose->operator()();
}

}

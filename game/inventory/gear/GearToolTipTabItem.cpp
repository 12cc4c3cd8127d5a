/*
 * Decides whether a gear category's tab is locked for a champ, and turns a tap on a locked one
 * into an explanation instead of a selection. `InitializeTips` stores the verdict in
 * `isSlotLocked_`, and `TabClicked` goes by that stored value, not by the champ's present state.
 * Opening and closing the tooltip share `lift_`, so what one raises the other puts back.
 */
#include "game/inventory/gear/GearToolTipTabItem.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Label.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/ItemFees.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/gear/LockedGearSlotData.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/tabs/TabController.h"

namespace character {

/// The grade only counts for the stars: a slot without a fee opens all the same.
void GearToolTipTabItem::InitializeTips(const Item& champ) {
    if (DisableGearLock || !champ) return;
    SetText(slotToolTip, inventory::GearSlotsIconConfig::Shared().GetGearToolTip(
                             gear::GearUtility::ConvertToGearCategory(gearSubType)));
    gear::LockedGearSlotData lock = gear::GearNotificationHelper::GearSlotData(gearSubType, champ);
    if (gradesParent && gradeTemplate) {
        DestroyChildren(gradesParent);
        // The lock is tested in the loop's condition, so without a grade lock the old stars are
        // cleared and none are added.
        for (int i = 0; lock.LockedByGrade && i < lock.LockGrade; ++i)
            Clone(gradeTemplate, gradesParent)->SetActive(true);
    }
    // Missing slot data, a slot already unlocked and a free fee each leave the tab open.
    isSlotLocked_ = lock.GearSlots && !lock.GearSlots->slotUnlock && !(*ItemFees::Current)->IsFree(lock.UnlockFeeData);
    SetVisible(lockImage, isSlotLocked_);
}

void GearToolTipTabItem::TabClicked() {
    bool isSelected = tabController && tabController->SelectedIndex == tabIndex;
    // A tab that is already selected goes on to the base class even when locked.
    if (!isSelected && isSlotLocked_ && !DisableGearLock &&
        GameServices::RemoteConfig().GetBool(RemoteConfig::GEAR_SLOT_LOCKED))
        return ToggleLockedTooltip(true);
    TabItem::TabClicked();
}

void GearToolTipTabItem::ToggleLockedTooltip(bool show) {
    if (!show) return RemoveHighlightCanvas();
    // Showing it twice in a row starts from the put-back state both times.
    lift_.PutBack();
    lift_.Raise(&Owner(), SORTING_ORDER);
    lift_.Raise(toolTip, SORTING_ORDER);
    SetVisible(blockerPanel, true);
    SetVisible(toolTip, true);
}

void GearToolTipTabItem::RemoveHighlightCanvas() {
    lift_.PutBack();
    SetVisible(blockerPanel, false);
    SetVisible(toolTip, false);
}

}

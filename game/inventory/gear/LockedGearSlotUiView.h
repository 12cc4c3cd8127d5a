#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Once.h"
#include "game/gear/LockedGearSlotData.h"

namespace inventory {

class GearSlot;

/// What lies over a locked gear slot: the grade or the fee that opens it, and what a tap brings. Only the slots of the
/// champ's screen have more than the lock.
class LockedGearSlotUiView : public Component {
public:
    using Item = character::Item;

    Ref<GearSlot> gearSlot;
    /// Under a tooltip, over all else on the screen.
    Ref<SceneObject> blockerPanel;
    Ref<SceneObject> toolTip;
    Ref<Label> slotToolTip;
    /// What shows the stars of the grade that opens the slot, on the slot and in the tooltip. They hold one to copy.
    Ref<SceneObject> gradesParent, toolTipTemplate, gradeTemplate;
    /// The price.
    Ref<SceneObject> unlockButton;
    Ref<Label> unlockAmountText;
    Ref<Image> unlockAmountIcon;
    Ref<Rect> unlockHolder;

    /// `onPopupClosed` runs after the popup in which the player could unlock the slot.
    void Initialize(const Item& champ, gear::GearSubType subType, std::function<void()> onPopupClosed);
    /// For a slot that shows no lock.
    void Forget() { lockedGearSlotData_.reset(); }
    const std::shared_ptr<gear::LockedGearSlotData>& LockedGearSlotData() const { return lockedGearSlotData_; }
    bool IsLocked() const { return lockedGearSlotData_ && lockedGearSlotData_->IsSlotLocked; }

    /// Explains the grade until `HideTooltip`, or offers to pay. Then `onEnd` runs, once, when that has closed.
    void OnSlotClicked(std::function<void()> onEnd);
    void HideTooltip();
    void RefreshLayoutImmediate();
    /// The next showing asks again to open a free slot.
    void OnSlotHidden() { openedFor_.clear(); }

private:
    void VerifyGearLocks();
    void GradeLockUi();
    void CurrencyLockUi();
    void InitializeGradeStars(int count);
    void UnlockIfFree();
    void ShowUnlockPopup(const Once& onEnd);
    Routine Refresh();

    Item characterData_;
    std::shared_ptr<gear::LockedGearSlotData> lockedGearSlotData_;
    std::function<void()> onPopupClosed_;
    /// The champ whose free slot was opened since the slot is shown.
    std::string openedFor_;
};

}

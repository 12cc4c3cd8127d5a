#pragma once

#include "game/character/ItemList.h"
#include "game/gear/GearSubType.h"
#include "game/ui/tabs/TabItem.h"
#include "game/ui/widgets/Lift.h"

namespace character {

/// The tab of one category in the list of gear on a champ's screen. While the champ's slot of that category is locked,
/// a tap explains that and selects nothing.
class GearToolTipTabItem : public TabItem {
public:
    static constexpr int SORTING_ORDER = 101;

    gear::GearSubType gearSubType{};
    /// It is a tab like any other.
    bool DisableGearLock = false;
    // These may be absent.
    Ref<SceneObject> lockImage;
    /// Under the tooltip, over all else on the screen.
    Ref<SceneObject> blockerPanel;
    Ref<SceneObject> toolTip;
    Ref<Label> slotToolTip;
    /// One star for each grade that the slot waits for, copied from the other.
    Ref<SceneObject> gradesParent, gradeTemplate;

    /// Whenever another champ is shown, or his gear has changed.
    void InitializeTips(const Item& champ);
    bool IsSlotLocked() const { return isSlotLocked_; }
    void ToggleLockedTooltip(bool show);
    /// Also closes the tooltip.
    void RemoveHighlightCanvas();

    void TabClicked() override;

private:
    bool isSlotLocked_ = false;
    Lift lift_;
};

}

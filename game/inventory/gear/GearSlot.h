#pragma once

#include <optional>

#include "game/gear/GearSlotView.h"
#include "game/inventory/gear/GearInfoCard.h"
#include "game/ui/widgets/Lift.h"

namespace rewards {
class GearSlotUnlockAnimation;
}

namespace inventory {

class LockedGearSlotUiView;

/// One of a champ's four places for gear: what he wears there, and what opens it while it is locked. With a button it
/// leads to the list of gear; without one it is a picture. Its parts may be absent.
class GearSlot : public GearInfoCard, public GearSlotView {
public:
    /// The list of this category is wanted.
    static inline Global<Event<gear::GearCategory>> OnGearSlotClicked;
    static constexpr int SORTING_ORDER = 101;

    gear::GearSubType gearSubType{};
    /// It never shows a lock.
    bool DisableGearLock = false;
    Ref<Button> gearSlotButton;
    /// All slots of a screen share it.
    Ref<rewards::GearSlotUnlockAnimation> gearSlotUnlockAnimation;
    Ref<LockedGearSlotUiView> lockedGearSlotUiView;
    Ref<Image> gearSubTypeIconImage, gearLockedIconImage, slotBgImage;
    Color regularBG, lockedBG;
    Ref<SceneObject> gearSlotEmptyParent, gearSlotEquippedParent, lockedGearDataParent;
    /// The event that the player is about to enter doesn't allow what the champ wears here.
    Ref<SceneObject> unmetRequirementParent;
    /// From the tap on a locked slot until the popup has closed.
    bool IsUnlockAnimationRunning = false;

    using GearInfoCard::Initialize;
    void Initialize(const Item& champ) override;
    void Reset() override;
    bool IsSlotLocked() const;
    launchpad::NewNotificationId Badge() const;
    /// The list that it has opened has closed.
    void SetIsGearInventoryOpen(bool isOpen) { isGearInventoryOpen_ = isOpen; }

    void OnGearSlotSelected();
    void OnLockedSlotSelected();

    /// Above the screen's blocker, with its tooltip.
    void AddHighlightCanvas();
    /// Also closes the tooltip.
    void RemoveHighlightCanvas();

    void OnCreated() override;
    void OnDisabled() override;

private:
    void ShowLock(const Item& champ);
    /// Null is the champ's own look.
    void ShowGear(const Item& champ, const Item& gear);
    void SetEmptyGearSlotData();
    void SetSlotLock();
    void ShowUnmetRequirement();
    bool CanBeLocked() const;

    void OnUnlockPopupClosed();
    void OnUnlockAnimationEnded();

    void SendAnyGearNotificationsByType();
    void UpdateSlotNotification(bool show);

    bool isGearInventoryOpen_ = false;
    Lift lift_;
    Running badge_;
};

}

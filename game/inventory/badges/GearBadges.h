#pragma once
// The badges of one category of gear.

#include "game/gear/GearSubType.h"
#include "game/ui/badges/SenderBadge.h"

namespace character {
class GearToolTipTabItem;
}

namespace inventory {

/// On a champ's slot: it pulses while new gear would fit there.
class GearSlotNotification : public launchpad::SenderBadge {
public:
    gear::GearCategory category{};

    void checkAndShowNotification() override;
};

/// On the tab of a gear list: that has new gear.
class GearTabNotification : public launchpad::NewNotification {
public:
    gear::GearCategory category{};
    /// Knows whether the champ's slot is locked. May be absent.
    Ref<character::GearToolTipTabItem> toolTip;

    bool AllowGearTabNotification() const;
    bool NotificationConditionsMet() override;
};

}

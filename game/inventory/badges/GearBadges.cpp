/*
 * Decides when the badges for new gear of one category show. Both kinds ask the same list of new
 * gear; the tab's badge also depends on the lock of the slot.
 */
#include "game/inventory/badges/GearBadges.h"

#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/gear/GearToolTipTabItem.h"

namespace inventory {

namespace {

bool HasNews(gear::GearCategory category) { return gear::GearNotificationHelper::NewGearLists->contains(category); }

}

void GearSlotNotification::checkAndShowNotification() {
    if (HasNews(category)) Raise(id, launchpad::NewNotificationType::NOTIFICATION_ANIMATION, true);
}

// Without a tab item there is no lock to ask about, so the badge is allowed.
bool GearTabNotification::AllowGearTabNotification() const { return !toolTip || !toolTip->IsSlotLocked(); }

bool GearTabNotification::NotificationConditionsMet() { return AllowGearTabNotification() && HasNews(category); }

}

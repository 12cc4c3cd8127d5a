/*
 * Places a badge by its button's state, counting from the remembered place and not the current
 * one, so repeated updates do not add the offset up.
 */
#include "game/ui/badges/NotificationMoveHelper.h"

namespace launchpad {

void NotificationMoveHelper::Initialize() {
    if (notification && !initialNotificationPos_) initialNotificationPos_ = notification->anchoredPosition;
}

void NotificationMoveHelper::UpdateNotificationPosition() {
    Initialize();
    if (!notification) return;
    // The unselected icon wins if both are active; with neither, the badge stays put.
    if (unselectedIcon && unselectedIcon->ActiveSelf())
        notification->anchoredPosition = *initialNotificationPos_;
    else if (selectedIcon && selectedIcon->ActiveSelf())
        notification->anchoredPosition = *initialNotificationPos_ + notificationRaisedOffset;
}

}

/*
 * Gives a button the colours, backgrounds and title of its state, and lets a
 * NotificationMoveHelper, where there is one, move the badge to match.
 */
#include "game/launchpad/footer/FooterToggleHelper.h"

#include "engine/device/Device.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NotificationMoveHelper.h"

namespace launchpad {

void FooterToggleHelper::OnToggleChanged(bool on) {
    if (Device::Current->reachability == Reachability::NotReachable) return;
    SetColor(graphics, on ? selectedColor : unselectedColor);
    SetVisible(selectedBg, on);
    SetVisible(unSelectedBg, !on);
    SetColor(title, on ? selectedTitleColor : unselectedTitleColor);
    if (auto moveHelper = Get<NotificationMoveHelper>()) moveHelper->UpdateNotificationPosition();
}

}

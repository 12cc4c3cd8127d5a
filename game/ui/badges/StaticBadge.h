#pragma once

#include "game/ui/badges/INotification.h"

namespace launchpad {

/// Raises and clears the badges of screens that need not exist, and tells the carriers only of a change.
struct StaticBadge {
    static void Send(NewNotificationId id, bool show,
                     NewNotificationType type = NewNotificationType::NOTIFICATION_DEFAULT, bool animate = false);
    static bool IsShown(NewNotificationId id);
    /// Without telling the carriers, which go with the lobby.
    static void ForgetAll();
};

}

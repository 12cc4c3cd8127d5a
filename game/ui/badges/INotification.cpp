/*
 * Passes a raised badge on unchanged to the handler, whose event reaches the carriers subscribed
 * at that moment.
 */
#include "game/ui/badges/INotification.h"

#include "game/ui/badges/NewNotificationHandler.h"

namespace launchpad {

void INotification::SendNotification(NewNotificationId id, bool show, const std::string& message, int value,
                                     NewNotificationType type, bool animate) {
    NewNotificationHandler::Instance()->Notify(id, show, message, value, type, animate);
}

}

/*
 * Remembers the last state sent for a badge id and notifies the handler when a call changes it.
 */
#include "game/ui/badges/StaticBadge.h"

#include <map>

#include "game/ui/badges/NewNotificationHandler.h"

namespace launchpad {

namespace {

Global<std::map<NewNotificationId, bool>> shown;

}

void StaticBadge::Send(NewNotificationId id, bool show, NewNotificationType type, bool animate) {
    // An id not sent before reads as false, so hiding it first notifies nobody.
    if (std::exchange((*shown)[id], show) != show)
        NewNotificationHandler::Instance()->Notify(id, show, "", 0, type, animate);
}

bool StaticBadge::IsShown(NewNotificationId id) { return (*shown)[id]; }

void StaticBadge::ForgetAll() { shown->clear(); }

}

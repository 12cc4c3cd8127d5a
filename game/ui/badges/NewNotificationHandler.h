#pragma once

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/ui/badges/INotification.h"

namespace launchpad {

/// Carries a badge from whoever raises it to all carriers of its id. One that nobody carries at that moment is lost.
class NewNotificationHandler : public Singleton<NewNotificationHandler> {
public:
    static inline Global<Event<NewNotificationId, bool, const std::string&, int, NewNotificationType, bool>>
        OnNotificationReceived;

    void Notify(NewNotificationId id, bool show, const std::string& message = "", int value = 0,
                NewNotificationType type = NewNotificationType::NOTIFICATION_DEFAULT, bool animate = false) {
        (*OnNotificationReceived)(id, show, message, value, type, animate);
    }
};

}

#pragma once

#include "game/ui/badges/NewNotification.h"

namespace launchpad {

/// A carrier that chooses the look of its badge by raising it, and so answers false when it is asked.
class SenderBadge : public NewNotification, public INotification {
public:
    bool NotificationConditionsMet() override {
        checkAndShowNotification();
        return false;
    }
    virtual void checkAndShowNotification() {}

protected:
    void Raise(NewNotificationId badge, NewNotificationType type, bool animate = false) {
        SendNotification(badge, true, "", 0, type, animate);
    }
    void Withdraw(NewNotificationId badge, NewNotificationType type = NewNotificationType::NOTIFICATION_DEFAULT) {
        SendNotification(badge, false, "", 0, type, false);
    }
    /// Nothing to count withdraws it.
    void RaiseCount(NewNotificationId badge, int count, bool animate = false) {
        if (count <= 0) return Withdraw(badge);
        SendNotification(badge, true, "", count, NewNotificationType::NOTIFICATION_NUMBER, animate);
    }
};

}

#pragma once

#include "game/ui/badges/NewNotification.h"

namespace launchpad {

/// A carrier without conditions of its own: in the default look it shows while `StaticBadge` says so.
class Badge : public NewNotification {
public:
    bool NotificationConditionsMet() override;
};

/// A hidden view on the upper right corner of a button. Its default look is the alert mark.
Ref<NewNotificationUI> MakeBadgeView(SceneObject& button);

/// Puts a carrier on a button, with its view. `fill` sets its own fields before it first asks its conditions.
template <std::derived_from<NewNotification> T = Badge>
Ref<T> AddBadge(SceneObject& button, NewNotificationId id, bool validateOnEnable = false,
                const std::type_identity_t<std::function<void(T&)>>& fill = nullptr) {
    return button.Add<T>([&](T& carrier) {
        carrier.id = id;
        carrier.validateOnEnable = validateOnEnable;
        carrier.notificationUI = MakeBadgeView(button);
        if (fill) fill(carrier);
    });
}

}

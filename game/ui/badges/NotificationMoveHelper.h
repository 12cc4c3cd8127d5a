#pragma once

#include <optional>

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Raises a badge while its button wears the selected look.
class NotificationMoveHelper : public Component {
public:
    Ref<Rect> notification;
    Vec2 notificationRaisedOffset{0, 0};
    Ref<SceneObject> unselectedIcon, selectedIcon;

    /// The first call remembers the badge's place.
    void Initialize();
    void UpdateNotificationPosition();

    void OnCreated() override { Initialize(); }

private:
    std::optional<Vec2> initialNotificationPos_;
};

}

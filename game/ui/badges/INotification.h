#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Where a badge sits.
ENUM(NewNotificationId, RECRUIT, CHARACTER_INFO_HOME_BUTTON, INVENTORY, INVENTORY_GEAR, INVENTORY_GEAR_RACKET,
     INVENTORY_GEAR_HEAD, INVENTORY_GEAR_BODY, INVENTORY_GEAR_HAND_FEET, NEW_DAILY_EVENT, NEW_SEASONAL_EVENT,
     NEW_PLAYGROUND_EVENTS, NEW_PLAYGROUND_QUESTS, NEW_PLAYGROUND_ANNOUNCEMENT, INVENTORY_PASSES, SHOP, SHOP_OFFERS,
     SHOP_RESOURCES, SHOP_SEASONSHOP, HOME, MARKETPLACE, PROFILE, DAILY_SPINNER, DAILY_FREE_CLAIM, DAILY_QUESTS,
     KICKOFF_QUESTS, SEASONAL_QUESTS, SPECIAL_QUESTS, INVENTORY_CHAMP, SEASON_BANNER, RACKET_GEAR_SLOT, HEAD_GEAR_SLOT,
     OUTFIT_GEAR_SLOT, FEET_GEAR_SLOT, BATTLE_PASS_SEASONAL_SHOP_CTA, PLAYGROUND_STORY_MISSION)

/// How it looks. The default one leaves it to the carrier's own conditions whether it shows.
ENUM(NewNotificationType, NOTIFICATION_DEFAULT, NOTIFICATION_TEXT, NOTIFICATION_NUMBER, NOTIFICATION_NEW,
     NOTIFICATION_ALERT, NOTIFICATION_UPGRADE, NOTIFICATION_ANIMATION)

/// A part of a screen that raises badges.
class INotification {
public:
    virtual ~INotification() = default;

    /// Hands it to the `NewNotificationHandler`.
    virtual void SendNotification(NewNotificationId id, bool show, const std::string& message, int value,
                                  NewNotificationType type, bool animate);
};

}

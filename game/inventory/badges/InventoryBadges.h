#pragma once
// The badges on the ways to the player's collection and to the market.

#include "game/ui/badges/SenderBadge.h"

namespace inventory {

/// On the inventory's own button. Something may be new or ready for an upgrade once all champs have loaded.
class CharacterInventoryTabNotification : public launchpad::SenderBadge {
public:
    void checkAndShowNotification() override;
};

class CharacterInventoryChampTabNotification : public launchpad::SenderBadge {
public:
    void checkAndShowNotification() override;
};

class CharacterInventoryPassesTabNotification : public launchpad::NewNotification {
public:
    bool NotificationConditionsMet() override;
};

class CharacterInventoryGearTabNotification : public launchpad::SenderBadge {
public:
    void checkAndShowNotification() override;
};

/// Shows only what others raise.
class MarketplaceTabNotification : public launchpad::NewNotification {
public:
    bool NotificationConditionsMet() override { return false; }
};

/// On the champ's screen: rewards of quests wait in the lobby.
class CharacterInfoPanelHomeButtonNotification : public launchpad::NewNotification {
public:
    bool NotificationConditionsMet() override;
};

}

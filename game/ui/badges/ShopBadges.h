#pragma once
// The badges that lead to the shop. They ask it when they are enabled; in between only the shop's screens change them.

#include "game/ui/badges/SenderBadge.h"

namespace launchpad {

/// An ad can be watched among the offers.
class ShopOffersTabNotification : public SenderBadge {
public:
    void OnEnabled() override;
};

/// The same among the resources.
class ShopResourceTabNotification : public SenderBadge {
public:
    void OnEnabled() override;
};

/// The season's section has an ad, or something that the player can afford.
class SeasonalShopShopTabNotification : public SenderBadge {
public:
    void OnEnabled() override;
};

/// The footer's shop button, until the shop has been visited.
class SeasonalShopTabNotification : public SenderBadge {
public:
    void OnEnabled() override;
};

/// Has nothing to tell by itself.
class SeasonalShopSeasonalTabNotification : public NewNotification {
public:
    bool NotificationConditionsMet() override { return false; }
};

/// The battle pass's shop button: the season's gems are enough for a loot box.
class BattlePassSeasonalShopCtaNotification : public SenderBadge {
public:
    void OnEnabled() override;
};

}

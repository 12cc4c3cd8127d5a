/*
 * Asks the shop's hooks whenever a shop badge is enabled and raises the look that fits. The base
 * class goes first in each method, because it may hide the badge while it checks its conditions,
 * and that would undo a look raised earlier.
 */
#include "game/ui/badges/ShopBadges.h"

#include "game/ui/badges/BadgeHooks.h"

namespace launchpad {

using enum NewNotificationId;
using enum NewNotificationType;
using Shop = BadgeHooks;

void ShopOffersTabNotification::OnEnabled() {
    SenderBadge::OnEnabled();
    if (Shop::Ask(Shop::IsAdAvailableInOffers)) Raise(SHOP_OFFERS, NOTIFICATION_ALERT);
}

void ShopResourceTabNotification::OnEnabled() {
    SenderBadge::OnEnabled();
    if (Shop::Ask(Shop::IsAdAvailableInResources)) Raise(SHOP_RESOURCES, NOTIFICATION_ALERT);
}

void SeasonalShopShopTabNotification::OnEnabled() {
    SenderBadge::OnEnabled();
    if (Shop::Ask(Shop::IsAdAvailableInSeasonalShop) || Shop::Ask(Shop::CanPurchaseItemInSeasonalShop))
        Raise(SHOP_SEASONSHOP, NOTIFICATION_ALERT);
}

// The first match decides: a visited shop withdraws the badge whatever else is true, and a new
// item shows NEW even if an ad is available as well.
void SeasonalShopTabNotification::OnEnabled() {
    SenderBadge::OnEnabled();
    if (Shop::Ask(Shop::IsUserVisitedShop)) return Withdraw(SHOP);
    if (Shop::Ask(Shop::NewShopItemAvailable)) return Raise(SHOP, NOTIFICATION_NEW);
    if (Shop::Ask(Shop::IsAdAvailable) || Shop::Ask(Shop::CanPurchaseItemInShop)) Raise(SHOP, NOTIFICATION_ALERT);
}

void BattlePassSeasonalShopCtaNotification::OnEnabled() {
    SenderBadge::OnEnabled();
    if (Shop::Ask(Shop::CanOpenLootBoxWithSeasonalGems)) Raise(BATTLE_PASS_SEASONAL_SHOP_CTA, NOTIFICATION_ALERT);
}

}

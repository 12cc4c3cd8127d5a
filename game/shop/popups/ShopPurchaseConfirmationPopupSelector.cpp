/*
 * Tests the item for a gear reward and makes the matching popup, returned as the common base so
 * that callers treat both alike.
 */
#include "game/shop/popups/ShopPurchaseConfirmationPopupSelector.h"

#include "game/shop/popups/ShopGearPurchaseConfirmationPopup.h"
#include "game/shop/popups/ShopItemPurchaseConfirmationPopup.h"

namespace shop {

Ref<ShopItemPurchasePopupBase> ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(
    const gameContent::ShopItemDto& item) {
    if (item.HasGearReward()) return ShopGearPurchaseConfirmationPopup::Make();
    return ShopItemPurchaseConfirmationPopup::Make();
}

}

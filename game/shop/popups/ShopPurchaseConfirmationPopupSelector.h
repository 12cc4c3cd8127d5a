#pragma once

#include "game/shop/popups/ShopItemPurchasePopupBase.h"

namespace shop {

/// Chooses the popup in which an item is bought: gear has one with its stats.
struct ShopPurchaseConfirmationPopupSelector {
    /// A new one, which waits for its `Show`.
    static Ref<ShopItemPurchasePopupBase> GetConfirmationPopup(const gameContent::ShopItemDto& item);
};

}

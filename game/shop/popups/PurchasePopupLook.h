#pragma once

#include "game/shop/page/DarizeShopTab.h"
#include "game/shop/popups/ShopItemPurchasePopupBase.h"
#include "game/ui/build/Build.h"

namespace shop {

/// What all purchase popups look like.
void FillPurchasePopup(ShopItemPurchasePopupBase& popup, PopupCard& card);

/// `fill` adds what the kind has of its own.
template <std::derived_from<ShopItemPurchasePopupBase> T>
Ref<T> MakePurchasePopup(const std::type_identity_t<std::function<void(T&, PopupCard&)>>& fill) {
    AreaHue hue(DarizeShopTab::Hue);
    auto popup =
        MakeFeaturePopup<T>(std::string(TypeName<T>()), {.title = " ", .close = true}, [&](T& made, PopupCard& card) {
            FillPurchasePopup(made, card);
            fill(made, card);
        });
    popup->Owner().SetActive(false);
    return popup;
}

}

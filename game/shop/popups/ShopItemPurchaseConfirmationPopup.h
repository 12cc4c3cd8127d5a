#pragma once

#include "game/shop/popups/ShopItemPurchasePopupBase.h"

namespace shop {

/// For all items but gear. Of a chest it can tell what may be in it.
class ShopItemPurchaseConfirmationPopup : public ShopItemPurchasePopupBase {
public:
    Ref<Button> infoButton;

    static Ref<ShopItemPurchaseConfirmationPopup> Make();

    void OnInfoClicked();

protected:
    void InitializePopup() override;
    std::string Thing() const override { return "THIS ITEM"; }
};

}

#pragma once

#include "game/shop/popups/ShopItemPurchasePopupBase.h"

namespace shop {

class GearFacts;

/// For a piece of gear: it shows what the piece is and does.
class ShopGearPurchaseConfirmationPopup : public ShopItemPurchasePopupBase {
public:
    Ref<GearFacts> gearFacts;

    static Ref<ShopGearPurchaseConfirmationPopup> Make();

protected:
    void InitializePopup() override;
    std::string Thing() const override { return "THIS GEAR"; }
};

}

#pragma once

#include <functional>

#include "engine/ui/Label.h"
#include "game/core/payment/ProductCashItem.h"

namespace settings {

/// The card of one amount that a player can add, with its offer.
class ProductCashUI : public Component {
public:
    /// The second value says whether a nudge offered it: never, here.
    std::function<void(const ProductCashItem&, bool)> OnTapped;
    Ref<Label> amountText;
    // A card may lack these.
    Ref<Label> bonusOfferText, cardName, highlightLabel;
    Ref<SceneObject> bonusGo, highlightGo;
    ProductCashItem item;

    /// It is inactive until it has a product.
    static Ref<ProductCashUI> Make(SceneObject& parent, bool isFeatured);

    void Initialize(const ProductCashItem& product);
    void HandleClicked() {
        if (OnTapped) OnTapped(item, false);
    }
};

}

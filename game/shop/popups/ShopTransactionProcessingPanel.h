#pragma once

#include "game/marketplace/buy/TransactionProcessingPanelBase.h"

namespace shop {

/// While an item of the shop is being bought.
class ShopTransactionProcessingPanel : public marketplace::TransactionProcessingPanelBase {
public:
    static Ref<ShopTransactionProcessingPanel> Make(SceneObject& parent) {
        return MakeOn<ShopTransactionProcessingPanel>(parent);
    }
};

}

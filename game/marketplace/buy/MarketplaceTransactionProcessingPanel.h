/*
 * Supplies the text of the cover that hides the wait during a purchase from another player;
 * showing and hiding come from the base class.
 */
#pragma once

#include "game/marketplace/buy/TransactionProcessingPanelBase.h"

namespace marketplace {

/// While the player buys from another one.
class MarketplaceTransactionProcessingPanel : public TransactionProcessingPanelBase {
public:
    static Ref<MarketplaceTransactionProcessingPanel> Make(SceneObject& parent) {
        return MakeOn<MarketplaceTransactionProcessingPanel>(parent);
    }

protected:
    std::string DESCRIPTION_MESSAGE() const override {
        // One string with a line break between the steps, so each step has its own line.
        return "Confirming transaction on the FLOW blockchain…\nSecuring assets from Seller's Pellmar Wallet…\n"
               "Transferring assets to your Pellmar Wallet…\nCompleting Purchase…";
    }
};

}

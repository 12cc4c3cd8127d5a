#pragma once

#include "game/marketplace/buy/MarketplaceChampItemPopup.h"

namespace marketplace {

/// A champ for sale, for a screen that wants to hear itself how the popup closed. Guests may buy, too.
class MarketplaceItemPopup : public MarketplaceChampItemPopup {
public:
    using PurchaseState = MarketplacePurchaseState;
    /// True when the listings may have changed.
    using CloseCallback = std::function<void(bool)>;

    static Ref<MarketplaceItemPopup> Make();

    using MarketplaceChampItemPopup::Show;
    void Show(const Item& record, PurchaseState initialState, const Response& responseData,
              CloseCallback onPopupClosed);

protected:
    std::string GetSoldTitle() const override { return "SOLD"; }
    bool IsOpenToGuests() const override { return true; }
    /// The card with its own ground.
    void LoadImage() override;
    void TellClosed(bool refreshNeeded) override {
        if (onPopupClosed_) onPopupClosed_(refreshNeeded);
    }

private:
    CloseCallback onPopupClosed_;
};

}

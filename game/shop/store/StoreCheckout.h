#pragma once

#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/IStorePurchases.h"
#include "game/shop/ShopPurchaseState.h"

namespace character {
struct ResponseData;
}

namespace shop {

/// Buys an item in the app store while the loader covers the screen, and tells what a purchase popup is to show then.
class StoreCheckout : public Object {
public:
    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    using Response = std::shared_ptr<character::ResponseData>;
    /// `Success`, or `Failed` with the reason. `Unowned` when the player has cancelled: there is nothing to tell.
    /// `StillProcessing` when somebody must pay first; the end follows when that has happened while the app runs.
    using OnEnd = std::function<void(ShopPurchaseState state, const Response& responseData)>;

    static void Buy(const Item& item, const std::string& requestId, const std::string& sourceForServerBi, OnEnd onEnd);

private:
    void OnDeferred();
    void OnFailure(PurchaseFailureReason reason);
    void End(ShopPurchaseState state, const Response& responseData = nullptr);

    OnEnd onEnd_;
    bool isLoading_ = true;
};

}

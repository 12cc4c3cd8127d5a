#pragma once

#include "game/shop/ShopHandler.h"

namespace shop {

/// How one purchase ends. Make it when the buy button is pressed, and drop it when the player cancels:
///
///     outcome_ = PurchaseOutcome::Follow(item, WhileAlive(this, &Popup::OnOutcome));
///
/// The purchase's own answer decides: that of `BuyShopItem`, which it hears by itself, or the one that a callback of
/// the app store gives to `Answer`. While there is none, it counts as bought when the server's count of the item has
/// grown. That ends a long wait, and is all that ever comes for an item paid with a video. For a live offer, only its
/// own answer counts. So a success may still be followed by the failure that is true.
class PurchaseOutcome : public Object {
public:
    using Item = ShopHandler::Item;
    using Response = ShopHandler::Response;
    /// With an HTTP status; 0 without a network.
    using OnEnd = std::function<void(int64_t responseCode, const Response& responseData)>;

    static std::shared_ptr<PurchaseOutcome> Follow(Item item, OnEnd onEnd);

    void Answer(int64_t responseCode, const Response& responseData = nullptr);
    /// Nothing more is to come.
    bool IsOver() const { return isAnswered_ || told_ == 200; }

private:
    void OnBuyAnswer(const std::string& key, int64_t responseCode, const Response& responseData);
    void OnCounts(int64_t responseCode, const Response& responseData, bool isPushed);
    int Count() const;
    void Tell(int64_t responseCode, const Response& responseData);

    Item item_;
    OnEnd onEnd_;
    int32_t occurrence_ = 0;
    int countBefore_ = 0;
    bool isAnswered_ = false;
    std::optional<int64_t> told_;
};

}

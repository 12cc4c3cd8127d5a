#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Decimal.h"
#include "engine/data/Enum.h"
#include "engine/event/Event.h"
#include "game/api/NetworkResponse.h"

namespace shop {

ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
     UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

/// What a product costs in the player's own money.
struct StoreProduct {
    Decimal localizedPrice;
    std::string isoCurrencyCode, localizedPriceString;
};

/// Buys in the app store, and has the game's server book what was bought.
class IStorePurchases {
public:
    /// With the server's answer.
    using OnSuccess = std::function<void(const api::NetworkResponse&)>;
    using OnFailure = std::function<void(PurchaseFailureReason)>;

    /// Null in an app without a store.
    static inline Global<std::shared_ptr<IStorePurchases>> Current;
    /// The running purchase waits for a payment that may take days, such as a parent's consent, or it is paid and the
    /// game's server can't be reached.
    static inline Global<Event<>> OnPurchaseDeferred;
    /// The server has booked a purchase, also one that nobody waits for. With the product and the server's time.
    static inline Global<Event<const std::string&, int64_t>> OnPurchased;

    virtual ~IStorePurchases() = default;

    /// One of the two callbacks comes, once, unless another purchase is started before.
    virtual void InitiatePurchase(const std::string& productId, const std::string& requestId,
                                  const std::string& sourceForServerBI, OnSuccess successCallback,
                                  OnFailure failureCallback) = 0;
    /// None for one that the store doesn't know.
    virtual std::optional<StoreProduct> GetProduct(const std::string& productId) const = 0;
};

}

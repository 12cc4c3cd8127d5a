#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "game/api/NetworkResponse.h"

namespace shop {

ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
     UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

/// What a product costs in the player's own money.
struct StoreProduct {
    float localizedPrice = 0;
    std::string isoCurrencyCode;
};

/// Buys in the app store, and has the game's server book what was bought.
class IStorePurchases {
public:
    /// With the server's answer.
    using OnSuccess = std::function<void(const api::NetworkResponse&)>;
    using OnFailure = std::function<void(PurchaseFailureReason)>;

    /// Null in an app without a store.
    static inline Global<std::shared_ptr<IStorePurchases>> Current;

    virtual ~IStorePurchases() = default;

    /// One of the two callbacks comes, once.
    virtual void InitiatePurchase(const std::string& productId, const std::string& requestId,
                                  const std::string& sourceForServerBI, OnSuccess successCallback,
                                  OnFailure failureCallback) = 0;
    /// None for one that the store doesn't know.
    virtual std::optional<StoreProduct> GetProduct(const std::string& productId) const = 0;
};

}

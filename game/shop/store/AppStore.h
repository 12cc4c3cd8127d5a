#pragma once

#include <vector>

#include "game/shop/IStorePurchases.h"

namespace shop {

ENUM(ProductType, Consumable, NonConsumable, Subscription)
ENUM(InitializationFailureReason, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)
/// A pending purchase is reported again at every initialisation, until it is confirmed.
ENUM(PurchaseProcessingResult, Pending, Complete)

struct ProductDefinition {
    std::string id;
    ProductType type{};
};

/// The store's report of a purchase. The receipt is its proof for the game's server.
struct PurchaseEvent {
    std::string productId, transactionId, receipt;
};

/// The outside service that sells for real money. All callbacks arrive on the main thread.
class AppStore {
public:
    struct Listener {
        std::function<void()> onInitialized;
        /// The message may be empty.
        std::function<void(InitializationFailureReason, const std::string& message)> onInitializeFailed;
        std::function<PurchaseProcessingResult(const PurchaseEvent&)> processPurchase;
        std::function<void(const std::string& productId, PurchaseFailureReason)> onPurchaseFailed;
    };

    virtual ~AppStore() = default;

    /// The online services that the store builds on. Only a failure is told.
    virtual void InitializeServices(const std::string& environment,
                                    std::function<void(const std::string& message)> onFailure) = 0;
    virtual void Initialize(std::vector<ProductDefinition> products, Listener listener) = 0;

    // Once it is initialised.

    virtual std::optional<StoreProduct> FindProduct(const std::string& productId) const = 0;
    virtual void InitiatePurchase(const std::string& productId) = 0;
    virtual bool IsPurchaseDeferred(const std::string& productId) const = 0;
    virtual void ConfirmPendingPurchase(const std::string& productId) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<AppStore>> Current;
};

}

#pragma once

#include <map>
#include <set>

#include "game/shop/store/AppStore.h"

namespace shop {

/// Stands in for the store: it takes no money, answers in the next frame, and its receipts are good only at a back end
/// that is run with `backend::StandInReceipts`.
class FakeAppStore : public AppStore, public std::enable_shared_from_this<FakeAppStore> {
public:
    static constexpr std::string_view ReceiptMark = "stand-in";

    /// A new one, for the current app.
    static std::shared_ptr<FakeAppStore> Use();

    // What it does.

    /// At first all that the shipped shop sells for money.
    std::map<std::string, StoreProduct> catalogue = ShippedCatalogue();
    std::optional<InitializationFailureReason> initializationFailure;
    std::optional<PurchaseFailureReason> purchaseFailure;
    /// These wait for their payment.
    std::set<std::string> deferred;

    // What has happened.

    std::string environment;
    std::vector<ProductDefinition> products;
    std::vector<std::string> started;
    /// Not yet confirmed, by product.
    std::map<std::string, PurchaseEvent> pending;

    /// Paid for now, with or without the app's asking.
    void Pay(const std::string& productId);

    void InitializeServices(const std::string& name, std::function<void(const std::string&)>) override {
        environment = name;
    }
    void Initialize(std::vector<ProductDefinition> wanted, Listener listener) override;
    std::optional<StoreProduct> FindProduct(const std::string& productId) const override;
    void InitiatePurchase(const std::string& productId) override;
    bool IsPurchaseDeferred(const std::string& productId) const override { return deferred.contains(productId); }
    void ConfirmPendingPurchase(const std::string& productId) override { pending.erase(productId); }

private:
    static std::map<std::string, StoreProduct> ShippedCatalogue();
    void Soon(std::function<void()> answer);
    void Report(const std::string& productId);

    Listener listener_;
};

}

/*
 * Plays the store's part in memory. A purchase runs from InitiatePurchase through Pay to Report,
 * and stays in pending until the listener answers Complete or the app confirms it. Answers are
 * posted as jobs, so no callback runs inside the call that caused it.
 */
#include "game/shop/store/FakeAppStore.h"

#include "engine/crypto/SecureRandom.h"
#include "game/core/content/BuiltIn.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

std::shared_ptr<FakeAppStore> FakeAppStore::Use() {
    auto fake = std::make_shared<FakeAppStore>();
    AppStore::Current = fake;
    return fake;
}

// The first cost is the price, so an amount of 4.99 is shown as "$4.99". Without the table the
// catalogue is empty.
std::map<std::string, StoreProduct> FakeAppStore::ShippedCatalogue() {
    std::map<std::string, StoreProduct> products;
    Json shop = BuiltIn::Table<Json>("backend/Shop").value_or(Json());
    for (const Json& one : shop["items"].Items()) {
        auto item = FromJson<gameContent::ShopItemDto>(one);
        if (!item.IsIapItem()) continue;
        Decimal price = Decimal::From(item.CostList()->front().Amount);
        products[item.StoreId()] = {price, "USD", fmt::format("${}", price.ToString())};
    }
    return products;
}

void FakeAppStore::Soon(std::function<void()> answer) {
    // The job holds a shared pointer to the store, so the raw this inside the answer stays valid.
    // The store must therefore be owned by a shared_ptr.
    App::Current().jobs.Post([self = shared_from_this(), answer = std::move(answer)] { answer(); });
}

void FakeAppStore::Initialize(std::vector<ProductDefinition> wanted, Listener listener) {
    products = std::move(wanted);
    listener_ = std::move(listener);
    Soon([this] {
        if (initializationFailure) return listener_.onInitializeFailed(*initializationFailure, "");
        listener_.onInitialized();
        for (const auto& [productId, purchase] : pending) Report(productId);
    });
}

// Sold means both in the catalogue and among the products asked for at Initialize.
std::optional<StoreProduct> FakeAppStore::FindProduct(const std::string& productId) const {
    bool isSold = catalogue.contains(productId) && std::ranges::count(products, productId, &ProductDefinition::id) > 0;
    return isSold ? std::optional(catalogue.at(productId)) : std::nullopt;
}

void FakeAppStore::InitiatePurchase(const std::string& productId) {
    started.push_back(productId);
    // Later checks overrule earlier ones: a pending product reports DuplicateTransaction even if
    // purchaseFailure is set.
    std::optional<PurchaseFailureReason> failure = purchaseFailure;
    if (!FindProduct(productId)) failure = PurchaseFailureReason::ProductUnavailable;
    if (pending.contains(productId)) failure = PurchaseFailureReason::DuplicateTransaction;
    if (!failure) return Pay(productId);
    Soon([this, productId, failure] { listener_.onPurchaseFailed(productId, *failure); });
}

void FakeAppStore::Pay(const std::string& productId) {
    std::string id = NewGuid();
    // Paying again for a pending product keeps the first purchase, and the new id goes unused.
    pending.try_emplace(productId, PurchaseEvent{productId, id, fmt::format("{} {} {}", ReceiptMark, productId, id)});
    Report(productId);
}

void FakeAppStore::Report(const std::string& productId) {
    Soon([this, purchase = pending.at(productId)] {
        // Before Initialize there is no listener; the purchase then stays pending, and Initialize
        // reports it.
        if (listener_.processPurchase && listener_.processPurchase(purchase) == PurchaseProcessingResult::Complete)
            pending.erase(purchase.productId);
    });
}

}

#pragma once

#include <map>
#include <set>

#include "engine/data/Json.h"
#include "engine/event/Query.h"
#include "engine/routine/Routine.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/shop/store/AppStore.h"

namespace gameContent {
struct ShopItemDto;
}

namespace shop {

/// The one gateway to the app store. A purchase stays pending there until the game's server has booked it. One is
/// tracked at a time: a new one takes its place, and its caller hears nothing more.
class IAPHandler : public PersistentComponentSingleton<IAPHandler>, public IStorePurchases {
public:
    using Items = std::vector<std::shared_ptr<gameContent::ShopItemDto>>;

    static constexpr const char* ENVIRONMENT = "production";

    /// What the server must know of the live offer that sells this product; null when none does.
    static inline Global<Query<Json, const std::string&>> LiveOfferParameters;

    bool IsIAPInitialized = false;
    /// The store can't be opened, so nobody needs to wait for it any longer.
    bool HasFailedToOpen = false;

    /// Makes it the app's store, which learns the shop's items whenever they are loaded. Once in an app.
    static void Register();

    void InitializeIAP(const Items& iapShopItems);
    static std::vector<ProductDefinition> GetIAPItems(const Items& iapShopItems);
    bool IsInitialized() const { return store_ != nullptr; }

    void InitiatePurchase(const std::string& productId, const std::string& requestId,
                          const std::string& sourceForServerBI, OnSuccess successCallback,
                          OnFailure failureCallback) override;
    std::optional<StoreProduct> GetProduct(const std::string& productId) const override;
    bool IsPurchasedProductDeferred(const std::string& productId) const;
    void ClearCallbacks() { running_.onSuccess = nullptr, running_.onFailure = nullptr; }

protected:
    void Init() override;

private:
    struct Purchase {
        std::string productId, requestId, sourceForServerBI;
        OnSuccess onSuccess;
        OnFailure onFailure;
        /// The player has been told that it takes longer.
        bool isPutOff = false;
    };

    void OnInitialized();
    void OnInitializeFailed(InitializationFailureReason reason, const std::string& message);
    PurchaseProcessingResult ProcessPurchase(const PurchaseEvent& purchase);
    void OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason);

    void SendToServer(const PurchaseEvent& purchase);
    void CompletePurchase(const api::NetworkResponse& answer, const PurchaseEvent& purchase);
    /// The store lets go of it.
    void Confirm(const std::string& productId);
    void PutOff(const PurchaseEvent& purchase);
    Routine SendAgain();
    void SendPurchaseUAEvent(const PurchaseEvent& purchase) const;
    /// Empty unless the running purchase is of this product, which then ends.
    Purchase EndPurchaseOf(const std::string& productId);
    void Fail(const std::string& productId, PurchaseFailureReason reason);

    /// None until it is initialised.
    std::shared_ptr<AppStore> store_;
    Purchase running_;
    /// By product: paid, but the server hasn't taken them.
    std::map<std::string, PurchaseEvent> unbooked_;
    /// The transactions that wait for the server's answer.
    std::set<std::string> underWay_;
    Running sendingAgain_;
};

}

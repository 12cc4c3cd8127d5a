/*
 * Runs an app store purchase behind the loading screen and turns the store's callbacks into states
 * for the popup. Each purchase gets its own checkout object, which the two callbacks keep alive.
 * Success, failure and deferral all lead to End, which may run twice: first with StillProcessing,
 * later with the outcome.
 */
#include "game/shop/store/StoreCheckout.h"

#include "game/character/MarketplaceRecords.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace shop {

void StoreCheckout::Buy(const Item& item, const std::string& requestId, const std::string& sourceForServerBi,
                        OnEnd onEnd) {
    // The store's callbacks hold it.
    auto checkout = std::make_shared<StoreCheckout>();
    checkout->onEnd_ = std::move(onEnd);
    LoadingScreen::ShowUnicornLoading();
    auto store = *IStorePurchases::Current;
    if (!store) return checkout->OnFailure(PurchaseFailureReason::PurchasingUnavailable);
    IStorePurchases::OnPurchaseDeferred->Add(checkout.get(), &StoreCheckout::OnDeferred);
    store->InitiatePurchase(
        item->StoreId(), requestId, sourceForServerBi,
        [checkout](const api::NetworkResponse&) { checkout->End(ShopPurchaseState::Success); },
        [checkout](PurchaseFailureReason reason) { checkout->OnFailure(reason); });
}

void StoreCheckout::OnDeferred() {
    // The deferral event names no purchase, so a checkout whose loader is already gone ignores it.
    if (isLoading_) End(ShopPurchaseState::StillProcessing);
}

void StoreCheckout::OnFailure(PurchaseFailureReason reason) {
    if (reason == PurchaseFailureReason::UserCancelled) return End(ShopPurchaseState::Unowned);
    End(ShopPurchaseState::Failed,
        std::make_shared<character::ResponseData>(character::ResponseData{.errorCode = EnumName(reason)}));
}

void StoreCheckout::End(ShopPurchaseState state, const Response& responseData) {
    // The exchange hides the loader once, even when an outcome follows a deferral.
    if (std::exchange(isLoading_, false)) LoadingScreen::HideUnicornLoading();
    onEnd_(state, responseData);
}

}

#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/liveops/offers/KinoaManager.h"
#include "game/liveops/service/KinoaIdParameters.h"

namespace character {
struct ResponseData;
}

namespace liveops {

/// Does what a confirmed live offer asks for: buys it with coins or money, collects its gift, shows its video or
/// follows its link.
class KinoaActionHandler : public Singleton<KinoaActionHandler> {
public:
    using Response = std::shared_ptr<character::ResponseData>;

    /// With the request's id and the source for analytics. The shop buys.
    Event<const KinoaBuyShopItemParameters&, const std::string&, const std::string&> OnInAppCurrencyPurchaseTrigger;
    /// The current offer was bought: an HTTP status, which is 200, and whether it was paid in the app store.
    Event<int64_t, const Response&, bool> OnShopItemPurchaseResponseEvent;
    /// The app store didn't sell it; `detail` names the `PurchaseFailureReason`.
    Event<const Response&> OnShopItemPurchaseFailedEvent;
    /// Whether the back end gave what a free offer promises.
    Event<bool> OnFreeRewardAnswer;

    KinoaActionHandler();

private:
    void InAppVirtualCurrencyPurchaser(bool userInitiated);
    void ProcessFreeReward();
    void KinoaInAppPurchase(const KinoaManager::Offer& offer, bool userInitiated);
    void KinoaFreeRewardAd();
    void OnPurchaseDeferred();
    void OnShopItemPurchasedResponseEvent(int64_t responseCode, const Response& responseData, bool isIAPItem);
    /// One less is left of it.
    static void CountPurchase(const shop::MerchandizeOfferPopupData& offer);
    void EndPurchase();

    /// Of the current offer.
    bool isBuying_ = false;
};

}

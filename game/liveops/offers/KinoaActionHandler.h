#pragma once

#include <cstdint>
#include <map>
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
/// follows its link. `shop::PurchaseOutcome` hears how that ends, also when somebody pays days later.
class KinoaActionHandler : public Singleton<KinoaActionHandler> {
public:
    /// With the request's id and the source for analytics. The shop buys.
    Event<const KinoaBuyShopItemParameters&, const std::string&, const std::string&> OnInAppCurrencyPurchaseTrigger;

    KinoaActionHandler();

    /// The server has booked this product. When nobody waits for it any more, as after a start of the app, its offer is
    /// still to be counted.
    static void OnPurchased(const std::string& productId);

private:
    using Offer = KinoaManager::Offer;
    using Response = std::shared_ptr<character::ResponseData>;

    void InAppVirtualCurrencyPurchaser(bool userInitiated);
    void OnBuyAnswer(const std::string& messageId, int64_t responseCode, const Response& responseData);
    void KinoaInAppPurchase(const Offer& offer, bool userInitiated);
    void ProcessFreeReward();
    void KinoaFreeRewardAd();

    void EndPurchase(Offer offer, int64_t responseCode);
    void Forget(const Offer& offer);
    /// One less is left of it.
    static void CountPurchase(const Message& message);
    static Routine CountLatePurchase(std::string productId);

    /// The one that the player waits for.
    Offer buying_;
    /// For coins, by their messages. He may have gone on to another offer.
    std::map<std::string, Offer> unanswered_;
    /// While the loader is up.
    Running patience_;
};

}

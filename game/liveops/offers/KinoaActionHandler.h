#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/event/Event.h"
#include "game/character/MarketplaceRecords.h"
#include "game/common/lifetime/Singleton.h"
#include "game/liveops/offers/KinoaManager.h"
#include "game/liveops/service/KinoaIdParameters.h"

namespace liveops {

/// Does what a confirmed live offer asks for: buys it with coins or money, collects its gift, shows its video or
/// follows its link.
class KinoaActionHandler : public Singleton<KinoaActionHandler> {
public:
    using ResponseData = std::optional<character::ResponseData>;

    /// With the request's id and the source for analytics. The shop buys.
    Event<const KinoaBuyShopItemParameters&, const std::string&, const std::string&> OnInAppCurrencyPurchaseTrigger;
    /// The current offer was bought: an HTTP status, which is 200, and whether it was paid in the app store.
    Event<int64_t, const ResponseData&, bool> OnShopItemPurchaseResponseEvent;
    /// The app store didn't sell it, or the player changed his mind.
    Event<const ResponseData&> OnShopItemPurchaseFailedEvent;

    KinoaActionHandler();

private:
    void InAppVirtualCurrencyPurchaser(bool userInitiated);
    void ProcessFreeReward();
    void KinoaInAppPurchase(KinoaManager::Offer offer, bool userInitiated);
    void KinoaFreeRewardAd();
    void ProcessKinoaDeeplink(const std::string& deeplinkUrl);
    void OnShopItemPurchasedResponseEvent(int64_t responseCode, const ResponseData& responseData, bool isIAPItem);
};

}

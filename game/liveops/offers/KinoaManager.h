#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "game/common/lifetime/Singleton.h"
#include "game/liveops/service/IKinoaConfig.h"
#include "game/liveops/service/KinoaIdParameters.h"
#include "game/liveops/service/KinoaPlayerState.h"

namespace shop {
class MerchandizeOfferPopupData;
}

namespace liveops {

class IKinoaService;

/// Turns what the live-ops network delivers into offers of the shop, and brings them up in the lobby at good moments.
class KinoaManager : public Singleton<KinoaManager>, public IKinoaConfig {
public:
    using Offer = std::shared_ptr<shop::MerchandizeOfferPopupData>;

    // What a player has confirmed. `KinoaActionHandler` does it.
    Event<bool> ProcessInAppCurrencyReward;
    Event<> ProcessFreeReward;
    Event<const Offer&, bool> ProcessFiatCurrencyPurchaseFlow;
    Event<> ProcessFreeRewardAdsFlow;
    Event<const std::string&> ProcessKinoaDeeplink;

    /// The one whose popup has last told what the player wants. Null once a purchase has ended.
    Offer CurrentMerchandizeOfferPopupData;

    /// Shows the offer of that message, or without a tap the next one that it is time for.
    void StartKinoaFlow(bool userInitiated, const Text& kinoaMessageId = Text::None());
    /// The popup's outcome; an offer that closes isn't confirmed.
    void OnKinoaPopupCallback(bool isConfirmed, const Offer& offer);
    Routine UpdateInboxMessageAsync(Message message);

    /// What the back end must know when this product of the app store is bought; none when no offer sells it.
    std::optional<KinoaBuyShopItemParameters> GetKinoaBuyShopItemParameters(const std::string& packageId) const;
    int GetPurchasedCount(const Text& kinoaMessageId) const;
};

}

#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/abtest/ServerABTestVariantData.h"
#include "game/liveops/service/IKinoaConfig.h"
#include "game/liveops/service/KinoaIdParameters.h"
#include "game/liveops/service/KinoaPlayerState.h"

namespace gameContent {
struct ShopItemDto;
}
namespace shop {
class MerchandizeOfferPopupData;
}

namespace liveops {

class IKinoaService;

/// The game's side of live-ops. It tells the network how the player is doing, turns the messages that come for him into
/// offers of the shop, and brings them up over the home page at good moments.
class KinoaManager : public Singleton<KinoaManager>, public IKinoaConfig {
public:
    using Offer = std::shared_ptr<shop::MerchandizeOfferPopupData>;

    // What a player has confirmed; `KinoaActionHandler` does it. The flag: he has asked for the offer.

    Event<bool> ProcessInAppCurrencyReward;
    Event<> ProcessFreeReward;
    Event<const Offer&, bool> ProcessFiatCurrencyPurchaseFlow;
    Event<> ProcessFreeRewardAdsFlow;
    Event<const std::string&> ProcessKinoaDeeplink;

    /// Champs, store and settings are there, or never will be.
    bool IsInitializationDone = false;
    /// The one whose popup has last told what the player wants. Null once a purchase has ended.
    Offer CurrentMerchandizeOfferPopupData;

    KinoaManager();

    // The player.

    void SetupSDK();
    /// Only the first id counts, until somebody else signs in.
    void OnUserIdSet(const std::string& userId);
    void OnUserChanged(const std::string& userId);
    void SetKinoaPlayerState();
    /// From now on the network is told.
    void OnChampDataReceivedForFirstLaunch();
    /// After a while, with the figures of then.
    void UpdateKinoaPlayerState();
    void OnAbTestConfigured(const ServerABTestVariantDataList& list);
    /// New items, by "COLLECTED_GEAR_COUNT" or "COLLECTED_CHAMPS_COUNT".
    void UpdateNftData(const std::string& key, const character::Items& items);

    // The offers.

    /// Shows the offer of that message, or without a tap the next one that it is time for.
    void StartKinoaFlow(bool userInitiated, const Text& kinoaMessageId = Text::None());
    /// The popup's outcome; an offer that closes isn't confirmed.
    void OnKinoaPopupCallback(bool isConfirmed, const Offer& offer);
    void UpdateInboxMessage(const Message& message);
    /// Null when it isn't there, or not yet.
    Message FindDelivery(const std::string& uuid) const;
    /// What the back end must know when this offer is bought.
    KinoaBuyShopItemParameters ParametersOf(const shop::MerchandizeOfferPopupData& offer) const;
    /// The same by the app store's product; none when no offer sells it.
    std::optional<KinoaBuyShopItemParameters> GetKinoaBuyShopItemParameters(const std::string& packageId) const;
    int GetPurchasedCount(const Text& kinoaMessageId) const;
    /// The one that is being shown; null when there is none.
    std::shared_ptr<gameContent::ShopItemDto> CurrentShopItem() const;

    // For the service.

    std::string GameID() override;
    std::string GameToken() override;
    std::string UserId() override;
    Json PlayerState() override;
    void OnLocalInboxStorageUpdated(const Messages& messages, bool onLaunch) override;
    void SetKinoaSessionId(const std::string& sessionId) override;
    std::vector<std::string> FeatureSettingsKeys() override;
    void OnFeatureSettingsDownloaded(const FeatureSettings& settings) override;
    bool ShouldDeleteKinoaInappIfKinoaDisabled() override { return shouldDeleteKinoaInappIfKinoaDisabled_; }
    bool ShouldEnableKinoa() override { return shouldEnableKinoa_; }

private:
    OrderedMap<std::string, int32_t> GetAbTestVariants() const;
    Routine SendPlayerState();
    Routine WaitForChampsLoad();

    Offer FindOffer(const Text& kinoaMessageId) const;
    void CreateOffers(const Messages& messages);
    void PutOffersIntoShop() const;
    void RemoveOffer(const Offer& offer);
    void RemoveOffersForMoney();
    bool ShouldShowKinoaPopup() const;
    void Show(const Message& message, const Offer& offer);
    void EndShow();

    IKinoaService* kinoaService_;
    KinoaPlayerState kinoaPlayerState_;
    std::optional<ServerABTestVariantDataList> serverAbTestDataList_;
    bool userIdSet_ = false, champDataReceived_ = false, featureSettingsDownloaded_ = false;
    bool shouldEnableKinoa_ = true, shouldDeleteKinoaInappIfKinoaDisabled_ = false;
    Running sending_, waiting_;

    std::vector<Offer> offersData_;
    /// Its popup shows.
    Message currentInAppMessage_;
    bool isPopupOnDisplay_ = false, userInitiated_ = false;
    int64_t nextKinoaPopupCooldownEpochTime_ = 0;
    int32_t kinoaPopupCooldownInSeconds_ = 120;
};

}

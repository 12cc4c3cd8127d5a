#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "game/liveops/service/IKinoaConfig.h"
#include "game/liveops/service/IKinoaService.h"
#include "game/liveops/service/LiveOpsNetwork.h"

namespace liveops {

/// The one way to the live-ops network: signs the player in there, tells it how he is doing, and keeps the messages
/// that it sends him.
class KinoaServiceImpl : public IKinoaService, public Object {
public:
    static constexpr const char* KINOA_PLAYER_ID = "kinoaPlayerId";
    static constexpr const char* KINOA_POPUP_COOLDOWNS = "kinoaPopupCooldowns";

    bool KinoaSetUpDone = false;

    /// The first call makes it, with this configuration.
    static KinoaServiceImpl* Instance(IKinoaConfig* config);

    explicit KinoaServiceImpl(IKinoaConfig* config);

    Routine SetupSDK() override;
    Routine OnUserIdSet(std::string userId) override;
    Routine UpdateKinoaPlayerState() override;
    void ForgetPlayer() override;

    int InboxCount() const override { return static_cast<int>(LocalInboxStorage.size()); }
    Message GetLatestInAppMessage() override;
    Routine DeleteInboxMessageAsync(Message message, bool shouldDeleteDuplicates, bool shouldDeleteFromKinoa) override;
    Routine UpdateInboxMessageAsync(Message message) override;
    Routine UpdateInboxMessagesAsync(Messages messages) override;
    void UpdateCooldownOfInAppMessage(const std::string& messageId, int64_t cooldownEndtime) override;
    bool HasCooldownPeriodOver(const std::string& messageId) override;
    void DeleteAllInAppMessages() override;

private:
    Routine InitializeAsync();
    Routine CreatePlayer(std::string userId);
    void OnPlayerStateReceived(bool isSuccess, const CorePlayerState& state);
    Routine StartSession();
    Routine FetchFeatureSettings();
    /// An empty answer without a player or requests. Without a progress callback it is logged.
    Task<SettingsResponse> DownloadAsync(std::vector<SettingsRequest> settingsRequestParams, double timeoutSeconds = 10,
                                         std::function<void(float)> downloadProgressChangedCallback = nullptr);

    Routine GetInboxMessagesAsync();
    void OnKinoaInappMessage(const Messages& batch);
    void PopulateLocalInboxStorage(const Messages& messages, bool onLaunch);
    /// Without expired ones and older deliveries, in order.
    void TidyInbox();
    void RemoveExpiredInAppMessage();
    static bool IsInAppMessageExpired(const InAppMessage& message);
    void SortLocalInboxStorage();
    void RemoveAllDuplicates();
    void SaveKinoaPopupCooldownsInPlayerPref() const;

    IKinoaConfig* kinoaConfig_;
    CorePlayerState corePlayerState_;
    std::string kinoaSessionId_;
    bool isSettingUp_ = false, isSessionStarted_ = false;
    bool isFetchingFeatureSettings_ = false;
    std::optional<double> lastFetchFeatureSettingsTime_;
    /// By message; in seconds since 1970.
    OrderedMap<std::string, int64_t> kinoaPopupCooldowns_;
};

}

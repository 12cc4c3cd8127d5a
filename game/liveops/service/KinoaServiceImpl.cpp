/*
 * Signs the player in with the live-ops network, reports his state and fetches the settings held
 * there. `OnUserIdSet` runs the set-up if it is still due, then `CreatePlayer`, then
 * `UpdateKinoaPlayerState`, waiting for one before starting the next. The player id saved in the
 * preferences decides whether a player has to be created and whether a state may be sent at all.
 * Since a routine can be entered again while an earlier call waits for the network, member flags
 * keep set-up, session start and settings download from overlapping.
 */
#include "game/liveops/service/KinoaServiceImpl.h"

#include "engine/device/Device.h"
#include "engine/event/WhileAlive.h"
#include "engine/storage/Preferences.h"
#include "game/common/logging/CustomLogger.h"

namespace liveops {

namespace {

constexpr const char* Tag = "Kinoa";
constexpr double SecondsBetweenSettings = 5;

LiveOpsNetwork& Network() { return **LiveOpsNetwork::Current; }

void LogCommand(const NetworkCommand& command) {
    std::string text = Fill("Command type of {0} is received:\n", command.type);
    if (command.type == "NewResourceCommand")
        text += Fill("Inbox ID: '{0}', Message UUID:'{1}'", command.inboxId, command.messageUuid);
    else if (command.type == "ReloadP2PCommand" || command.type == "PlayerStateChangedByOperatorCommand")
        text += Fill("Message UUID:'{0}'", command.messageUuid);
    else if (command.type == "RemovedInboxInAppsCommand")
        text += "Inbox UUID: " + Join(command.removedUuids, ",\nInbox UUID: ") + "'";
    else
        text = Fill("Message type of {0} is received:\nID: {1}", command.type, command.id);
    CustomLogger::Log(Tag, text);
}

void LogSession(const SessionResponse& response) {
    CustomLogger::Log(Tag, Fill("Game session started: {0}", response.isSuccess));
}

void LogSessionFailure(const SessionResponse& response) {
    CustomLogger::Log(Tag, Fill("Game session start failed: {0} ({1})", response.text, EnumName(response.status)));
}

void LogProgress(float progress) {
    CustomLogger::Log(Tag, Fill("Features Settings download progress changed: {0}", progress));
}

void LogSettings(const SettingsResponse& response) {
    std::string text = "The requested Features Settings were received successfully: ";
    for (const auto& entry : response.settings)
        text += Fill("\nKey: {0}. Version: {1}. Status: {2}.", entry.request.key, entry.request.version,
                     EnumName(entry.status));
    CustomLogger::Log(Tag, text);
}

// Only keys answered with Ok get an entry, so an unknown key is absent rather than empty. If a key
// comes twice, the later entry replaces the earlier.
IKinoaConfig::FeatureSettings FeatureSettingsOf(const SettingsResponse& response) {
    IKinoaConfig::FeatureSettings result;
    for (const auto& entry : response.settings) {
        if (entry.status != SettingsStatus::Ok) continue;
        auto& list = result[entry.request.key];
        list.clear();
        for (const auto& data : entry.data) list.push_back({.AdditionalData = data});
    }
    return result;
}

}

KinoaServiceImpl* KinoaServiceImpl::Instance(IKinoaConfig* config) {
    static Global<std::shared_ptr<KinoaServiceImpl>> instance;
    if (!*instance) instance = std::make_shared<KinoaServiceImpl>(config);
    return (*instance).get();
}

// The configuration is kept as a plain pointer and not owned, so it must outlive this object.
// Without saved cooldowns the default "{}" reads as an empty map.
KinoaServiceImpl::KinoaServiceImpl(IKinoaConfig* config) : kinoaConfig_(config) {
    TryReadJson(Prefs().GetText(KINOA_POPUP_COOLDOWNS, "{}"), kinoaPopupCooldowns_);
}

// ---- set-up

Routine KinoaServiceImpl::SetupSDK() {
    while (isSettingUp_) co_await Until([this] { return !isSettingUp_; });
    // A caller that waited above finds the work done here, or makes its own attempt if the other
    // one failed. The wait is a loop because another waiter may have raised the flag again first.
    if (KinoaSetUpDone) co_return;
    isSettingUp_ = true;
    try {
        co_await InitializeAsync();
        KinoaSetUpDone = true;
    } catch (const std::exception&) {
        // The next call tries again.
    }
    isSettingUp_ = false;
}

Routine KinoaServiceImpl::InitializeAsync() {
    LiveOpsNetwork::Listener listener{
        .onCommand = &LogCommand,
        .onInAppMessages = WhileAlive(this, &KinoaServiceImpl::OnKinoaInappMessage),
        .onSessionStarted = &LogSession,
        .onSessionStartFailed = &LogSessionFailure,
    };
    std::string userId = kinoaConfig_->UserId();
    CustomLogger::Log(Tag, "Initialising for the user " + userId);
    co_await Network().Initialize({.gameId = kinoaConfig_->GameID(), .gameToken = kinoaConfig_->GameToken()}, listener);
    CustomLogger::Log(Tag, "Initialised for the user " + userId);
    // Without a user the set-up still counts as done; `OnUserIdSet` brings the player later.
    if (userId.empty()) co_return;
    co_await CreatePlayer(userId);
    co_await UpdateKinoaPlayerState();
}

// ---- the player

Routine KinoaServiceImpl::OnUserIdSet(std::string userId) {
    try {
        if (!KinoaSetUpDone) co_await SetupSDK();
        co_await CreatePlayer(userId);
        co_await UpdateKinoaPlayerState();
    } catch (const std::exception& failure) {
        CustomLogger::LogWarning(Tag, Fill("The live-ops player could not be created: {0}", failure.what()));
    }
}

Routine KinoaServiceImpl::CreatePlayer(std::string userId) {
    std::string known = Prefs().GetText(KINOA_PLAYER_ID);
    if (known.empty() || known != userId) {
        auto player = co_await Network().CreatePlayer(userId);
        CustomLogger::Log(Tag, Fill("Player created: {0}, id: {1}", player.isSuccess, player.id));
        Prefs().SetText(KINOA_PLAYER_ID, userId);
        // The running session belongs to the last player, so the next `UpdateKinoaPlayerState` has
        // to start a new one.
        isSessionStarted_ = false;
        LocalInboxStorage.clear(); // some may have come for the last player
    }
    // Comes before the inbox is fetched, because `GetInboxMessagesAsync` compares this id before
    // and after its wait.
    if (!userId.empty()) Network().SetPlayerId(userId);
    co_await Network().InitializeMessaging(true);
    Network().GetPlayerState(WhileAlive(this, &KinoaServiceImpl::OnPlayerStateReceived));
    co_await GetInboxMessagesAsync();
}

void KinoaServiceImpl::OnPlayerStateReceived(bool isSuccess, const CorePlayerState& state) {
    if (!isSuccess) return;
    KinoaCorePlayerState = state;
    OnKinoaPlayerDataUpdated();
    if (!state.IsRegistered)
        CustomLogger::Log(Tag, "The player has an empty state. The first session creates him with the one it brings.");
    CustomLogger::Log(Tag, Fill("Player: {0}, native: {1}, social: {2}, apple: {3}, extra: {4}", state.PlayerId,
                                state.NativeId, state.SocialId, state.AppleId, Join(state.ExtraIds, ", ")));
}

// Drops only what is held in memory. The saved player id stays, so the same user signing in again
// is not created a second time.
void KinoaServiceImpl::ForgetPlayer() {
    KinoaCorePlayerState.reset();
    LocalInboxStorage.clear();
}

Routine KinoaServiceImpl::UpdateKinoaPlayerState() {
    if (!KinoaSetUpDone || Prefs().GetText(KINOA_PLAYER_ID).empty()) co_return;
    // Refreshed first, so that a session start and the event after it carry the current state.
    corePlayerState_.CoreData = kinoaConfig_->PlayerState();
    // `exchange` raises the flag before the wait begins. A second call during the start therefore
    // sees true and goes straight to its event instead of opening another session.
    if (!std::exchange(isSessionStarted_, true)) co_await StartSession();
    Network().SendEvent("update_player_state", corePlayerState_);
    co_await FetchFeatureSettings();
}

Routine KinoaServiceImpl::StartSession() {
    // Only the timeout differs from the usual rules: 10 seconds instead of 30, still with 3
    // attempts.
    kinoaSessionId_ = co_await Network().StartSession(corePlayerState_, {.timeoutSeconds = 10});
    kinoaConfig_->SetKinoaSessionId(kinoaSessionId_);
}

// ---- the settings that the network holds

Routine KinoaServiceImpl::FetchFeatureSettings() {
    double now = Time().realTime;
    // The first fetch has no earlier time and passes. After a fetch begun at 100 s, a call at 103
    // s is dropped, and one at 105 s goes through if the first has ended. The time is taken at the
    // start, so failed fetches count too.
    bool isTooSoon = lastFetchFeatureSettingsTime_ && now - *lastFetchFeatureSettingsTime_ < SecondsBetweenSettings;
    if (isFetchingFeatureSettings_ || isTooSoon) co_return;
    isFetchingFeatureSettings_ = true;
    lastFetchFeatureSettingsTime_ = now;
    // The failure is held back until the flag is lowered; otherwise one failed download would
    // block all later ones.
    std::exception_ptr failure;
    try {
        std::vector<SettingsRequest> requests;
        for (const std::string& key : kinoaConfig_->FeatureSettingsKeys()) requests.push_back({key});
        kinoaConfig_->OnFeatureSettingsDownloaded(FeatureSettingsOf(co_await DownloadAsync(requests)));
    } catch (...) {
        failure = std::current_exception();
    }
    isFetchingFeatureSettings_ = false;
    if (failure) std::rethrow_exception(failure);
}

Task<SettingsResponse> KinoaServiceImpl::DownloadAsync(std::vector<SettingsRequest> settingsRequestParams,
                                                       double timeoutSeconds,
                                                       std::function<void(float)> downloadProgressChangedCallback) {
    if (Network().PlayerId().empty() || settingsRequestParams.empty()) co_return SettingsResponse();
    if (!downloadProgressChangedCallback) downloadProgressChangedCallback = &LogProgress;
    SettingsResponse response = co_await Network().DownloadSettings(settingsRequestParams, timeoutSeconds,
                                                                    std::move(downloadProgressChangedCallback));
    if (response.isSuccess) LogSettings(response);
    co_return response;
}

}

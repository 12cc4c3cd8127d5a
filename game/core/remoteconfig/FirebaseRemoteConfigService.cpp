/*
 * Loads the remote settings in a chain of callbacks: defaults, then fetch, then activation, and
 * finally ApplySettings, which copies the values into RemoteConfig and raises OnConfigLoaded. A
 * timer runs beside the chain and applies the current values if the chain gets stuck. The getters
 * read through settings_, which is null until LoadRemoteConfig has set it. Later changes from the
 * service come in through OnChanged and are activated without passing through ApplySettings.
 */
#include "game/core/remoteconfig/FirebaseRemoteConfigService.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/text/Parse.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/FirebaseManager.h"

namespace core {

namespace {

constexpr const char* Tag = "Firebase";
constexpr const char* DefaultsFile = "FirebaseConfig/remote_config_defaults.json";
/// How long the start-up waits for the service at most.
constexpr double LongestWait = 15;

}

void FirebaseRemoteConfigService::LoadRemoteConfig(std::string_view, std::string_view) {
    // The timer starts before anything that can fail or stall, so the wait is bounded from the
    // very beginning of the load.
    StartPersistent(late_, ApplyWhenLate());
    std::optional<std::string> document = Packaged().ReadText(DefaultsFile);
    if (!document) throw std::runtime_error(fmt::format("{} is missing", DefaultsFile));
    Json values = Json::Parse(*document);
    OrderedMap<std::string, std::string> defaults;
    // The service takes its defaults as text, so numbers and booleans are converted. The keys go
    // in as they are written in the document, whereas GetString asks for them in lower case.
    for (const auto& [key, value] : ExpectMembers(values)) defaults[key] = ToPlainText(value);

    // The shared pointer is held along with settings_, because that raw pointer was obtained from
    // the platform.
    platform_ = *CloudPlatform::Current;
    settings_ = &platform_->Settings();
    settings_->SetDefaults(defaults, WhileAlive(this, &FirebaseRemoteConfigService::OnDefaultsSet));
}

void FirebaseRemoteConfigService::OnDefaultsSet() {
    CustomLogger::Log(Tag, "RemoteConfig configured and ready!");
    // Removed first, so that a second load doesn't leave two listeners that each react to a
    // change.
    settings_->OnChange.Remove(this, &FirebaseRemoteConfigService::OnChanged);
    settings_->OnChange.Add(this, &FirebaseRemoteConfigService::OnChanged);
    // FirebaseManager sets App only when the platform is available. Without it nothing is fetched,
    // and the timer, which is still running, ends the wait.
    if (!*FirebaseManager::App) return CustomLogger::LogError(Tag, "Firebase app not ready for use!");
    CustomLogger::Log(Tag, "Fetching remote config data...");
    settings_->Fetch(WhileAlive(this, &FirebaseRemoteConfigService::OnFetched));
}

// The outcome is used only for the log. What happens next depends on the status that the service
// keeps for its last fetch.
void FirebaseRemoteConfigService::OnFetched(CloudSettings::Outcome outcome) {
    using enum CloudSettings::Outcome;
    CustomLogger::Log(Tag, outcome == Cancelled ? "Fetch cancelled."
                           : outcome == Faulted ? "Fetch encountered an error."
                                                : "Fetch completed successfully!");
    // Set for a cancelled or faulted fetch too: it says that the attempt is over, not that new
    // values came.
    isDownloaded_ = true;
    CloudSettings::FetchInfo info = settings_->LastFetch();
    // Success applies the settings after activation, and failure applies them at once. A fetch
    // that is still pending applies nothing here and leaves that to the timer.
    if (info.status == CloudSettings::FetchStatus::Success)
        settings_->Activate(WhileAlive(this, &FirebaseRemoteConfigService::OnActivated));
    else if (info.status == CloudSettings::FetchStatus::Failure)
        OnFetchFailed(info);
    else
        CustomLogger::Log(Tag, "Latest Fetch call still pending.");
}

void FirebaseRemoteConfigService::OnFetchFailed(const CloudSettings::FetchInfo& info) {
    if (info.reason == CloudSettings::FailureReason::Throttled)
        CustomLogger::Log(Tag, "Fetch throttled until " + info.throttledUntil.ToString());
    else if (info.reason == CloudSettings::FailureReason::Error)
        CustomLogger::Log(Tag, "Fetch failed for unknown reason");
    // A failure still applies the values that can be read now, so those who wait for
    // OnConfigLoaded go on.
    ApplySettings();
}

void FirebaseRemoteConfigService::OnActivated() {
    CustomLogger::Log(Tag, fmt::format("Remote config data loaded and ready (last fetch time {}).",
                                       settings_->LastFetch().time.ToString()));
    ApplySettings();
}

// Runs out only if ApplySettings hasn't stopped it within 15 seconds. The fetch isn't cancelled:
// if it ends later, it applies its values as well, so one load can raise OnConfigLoaded twice.
Routine FirebaseRemoteConfigService::ApplyWhenLate() {
    co_await RealSeconds(LongestWait);
    CustomLogger::LogWarning(Tag, "No remote config yet, going on with the current values.");
    isDownloaded_ = true;
    ApplySettings();
}

// Every way to the end of a load meets here. The fields are filled before OnConfigLoaded is
// raised, so its listeners already see the new values.
void FirebaseRemoteConfigService::ApplySettings() {
    // Without this the timer would apply everything again after a load that ended in time.
    late_.Stop();
    OSRemoteConfig& config = *RemoteConfig::OSConfig;
    config.ForceUpdateVersion = GetString(RemoteConfig::FORCE_UPDATE_VERSION);
    config.OptionalUpdateVersion = GetString(RemoteConfig::OPTIONAL_UPDATE_VERSION);
    Refresh(*RemoteConfig::OnboardingErrorCustomMessages, RemoteConfig::ONBOARDING_ERROR_CUSTOM_MESSAGES);
    Refresh(*RemoteConfig::TokenMaintenanceData, RemoteConfig::TOKEN_MATCH_MAINTENANCE_DATA);
    // Refresh reports whether it worked, and the flag keeps the opposite, so that readers can tell
    // a list that couldn't be read from one that is merely empty.
    config.areRegionsUnreadable = !Refresh(config.GameRestrictedRegions, RemoteConfig::GAME_RESTRICTED_REGIONS);
    CustomLogger::Log(Tag, "Runtime environment: " + GetString("runtime_env"));
    (*RemoteConfig::OnConfigLoaded)();
}

// Activates the new values but doesn't call ApplySettings, so the copies in OSConfig stay as they
// were and OnConfigLoaded isn't raised.
void FirebaseRemoteConfigService::OnChanged(const CloudSettings::Change& change) {
    if (change.error != 0)
        return CustomLogger::LogError("RemoteConfig setup error occurred while listening: " + change.errorName);
    CustomLogger::Log(
        Tag, "Remote config auto-fetch has received a new config. Updated keys: " + Join(change.updatedKeys, ", "));
    // The time is turned into text when the callback is made, so the callback holds a string and
    // no pointer to this service.
    settings_->Activate([time = settings_->LastFetch().time.ToString()] {
        CustomLogger::Log(fmt::format("RemoteConfig remote data loaded and ready (last fetch time {}).", time));
    });
}

bool FirebaseRemoteConfigService::IsFirebaseEnabledForCountry(std::string_view countryCode) const {
    return ListsRegion(GetString(RemoteConfig::firebase_login_regions), countryCode);
}

// Gives an empty text before the first load. The other getters build on this one.
std::string FirebaseRemoteConfigService::GetString(std::string_view key) const {
    return settings_ ? settings_->Value(ToLower(key)) : "";
}

// Text that isn't a number gives the default.
int64_t FirebaseRemoteConfigService::GetLong(std::string_view key, int64_t defaultValue) const {
    return Parse<int64_t>(GetString(key)).value_or(defaultValue);
}

int32_t FirebaseRemoteConfigService::GetInt(std::string_view key, int32_t defaultValue) const {
    return static_cast<int32_t>(GetLong(key, defaultValue));
}

// The default counts only before the first load and for words in neither list. "TRUE" is lowered
// and gives true, "maybe" gives the default, and an empty text gives false even if the default is
// true.
bool FirebaseRemoteConfigService::GetBool(std::string_view key, bool defaultValue) const {
    if (!settings_) return defaultValue;
    std::string text = ToLower(GetString(key));
    auto isOneOf = [&](std::initializer_list<std::string_view> words) {
        return std::ranges::find(words, text) != words.end();
    };
    if (isOneOf({"1", "true", "t", "yes", "y", "on"})) return true;
    if (isOneOf({"", "0", "false", "f", "no", "n", "off"})) return false;
    return defaultValue;
}

}

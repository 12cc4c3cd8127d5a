/*
 * Answers typed lookups from the fetched settings, with the default document behind them.
 * LoadRemoteConfig stores the defaults, subscribes and starts a fetch; when that ends,
 * ApplyRemoteSettings refreshes the shared configuration objects and then raises OnConfigLoaded.
 * The getters go through Find and so share its order of precedence.
 */
#include "game/common/remoteconfig/EngineRemoteConfigService.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"

namespace common {

void EngineRemoteConfigService::LoadRemoteConfig(std::string_view environmentID, std::string_view defaultConfig) {
    // An empty text leaves an empty object, so later lookups still have a document to search.
    Json defaults = Json::Object();
    if (!defaultConfig.empty()) defaults = Json::Parse(defaultConfig);
    RemoteConfig::defaultJObject = ExpectMembers(defaults);

    EngineSettings& settings = *EngineSettings::Current;
    if (!environmentID.empty()) settings.environment = environmentID;
    // Removing first keeps a second load from subscribing twice, which would apply each fetch
    // twice.
    settings.OnFetched.Remove(this, &EngineRemoteConfigService::ApplyRemoteSettings);
    settings.OnFetched.Add(this, &EngineRemoteConfigService::ApplyRemoteSettings);
    settings.Fetch();
}

void EngineRemoteConfigService::ApplyRemoteSettings(SettingsOrigin origin) {
    CustomLogger::Log(Constant::DBG_STARTUP, "ApplyRemoteSettings " + EnumName(origin));
    // Set before OnConfigLoaded is raised, so its handlers already see IsDownloaded as true.
    isDownloaded_ = true;
    if (!Refresh(*RemoteConfig::OSConfig, RemoteConfig::CONFIG_ANDROID))
        RemoteConfig::OSConfig->areRegionsUnreadable = true;
    Refresh(*RemoteConfig::OnboardingErrorCustomMessages, RemoteConfig::ONBOARDING_ERROR_CUSTOM_MESSAGES);
    Refresh(*RemoteConfig::TokenMaintenanceData, RemoteConfig::TOKEN_MATCH_MAINTENANCE_DATA);
    (*RemoteConfig::OnConfigLoaded)();
}

bool EngineRemoteConfigService::IsFirebaseEnabledForCountry(std::string_view countryCode) const {
    const Json& regions = EngineSettings::Current->values[RemoteConfig::firebase_login_regions];
    return ListsRegion(regions.AsText(), countryCode);
}

const Json& EngineRemoteConfigService::Find(std::string_view key) const {
    // A fetched key wins whatever its value; the default is used only when the key is absent.
    const Json* fetched = EngineSettings::Current->values.Find(key);
    return fetched ? *fetched : (*RemoteConfig::defaultJObject)[key];
}

std::string EngineRemoteConfigService::GetString(std::string_view key) const { return ToPlainText(Find(key)); }
int32_t EngineRemoteConfigService::GetInt(std::string_view key, int32_t defaultValue) const {
    return Find(key).AsInt(defaultValue);
}
int64_t EngineRemoteConfigService::GetLong(std::string_view key, int64_t defaultValue) const {
    return Find(key).AsInt64(defaultValue);
}
bool EngineRemoteConfigService::GetBool(std::string_view key, bool defaultValue) const {
    return Find(key).AsBool(defaultValue);
}

Json EngineRemoteConfigService::GetJObject(std::string_view key) const {
    Json value = GetData<Json>(key);
    return value.IsObject() ? value : Json();
}

// A fetched text is JSON itself; one of the default document is a value.
std::string EngineRemoteConfigService::GetJsonText(std::string_view key) const {
    const Json* fetched = EngineSettings::Current->values.Find(key);
    // A default object with a = 1 is written out as {"a":1}; a fetched text isn't quoted a second
    // time.
    return fetched ? ToPlainText(*fetched) : Find(key).ToString();
}

}

#pragma once

#include <string>
#include <string_view>

#include "engine/app/ErrorLog.h"
#include "engine/data/JsonType.h"

namespace common {

/// The settings that tune the game from outside: fetched ones, else those that ship with the app.
class IRemoteConfigService {
public:
    virtual ~IRemoteConfigService() = default;

    /// A fetch has ended, well or badly, or was given up.
    virtual bool IsDownloaded() const = 0;
    /// `RemoteConfig::OnConfigLoaded` tells when the settings can be read. The default document is JSON text.
    virtual void LoadRemoteConfig(std::string_view environmentID, std::string_view defaultConfig) = 0;
    /// Users of this country sign in by phone through the cloud platform.
    virtual bool IsFirebaseEnabledForCountry(std::string_view countryCode) const = 0;

    /// Empty for an unknown key.
    virtual std::string GetString(std::string_view key) const = 0;
    /// T() for an unknown key: ask for an optional or a shared_ptr when "none" matters. Throws JsonError for a value
    /// that is no T.
    template <class T>
    T GetData(std::string_view key) const {
        return engine::FromStored<T>(GetJsonText(key));
    }
    virtual int32_t GetInt(std::string_view key, int32_t defaultValue = 0) const = 0;
    virtual int64_t GetLong(std::string_view key, int64_t defaultValue = 0) const = 0;
    virtual bool GetBool(std::string_view key, bool defaultValue = false) const = 0;

protected:
    virtual std::string GetJsonText(std::string_view key) const { return GetString(key); }
    /// Reads a setting anew; one that can't be read is logged and keeps its value.
    template <class T>
    bool Refresh(T& setting, const char* key) const {
        return engine::Guarded(key, [&] { setting = GetData<T>(key); });
    }
    /// Objects and arrays as JSON text, other values as they read; empty for null.
    static std::string ToPlainText(const engine::Json& value);
    /// A list such as "US,IN", or "ALL". Blanks inside it count.
    static bool ListsRegion(std::string_view list, std::string_view countryCode);
};

}

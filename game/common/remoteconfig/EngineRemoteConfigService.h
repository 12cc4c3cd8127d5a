#pragma once

#include "engine/object/Object.h"
#include "game/common/remoteconfig/EngineSettings.h"
#include "game/common/remoteconfig/IRemoteConfigService.h"

namespace common {

/// The remote settings of the engine, over those of the default document. Keys are matched exactly.
class EngineRemoteConfigService : public IRemoteConfigService, public Object {
public:
    bool IsDownloaded() const override { return isDownloaded_; }
    void LoadRemoteConfig(std::string_view environmentID, std::string_view defaultConfig) override;
    bool IsFirebaseEnabledForCountry(std::string_view countryCode) const override;

    std::string GetString(std::string_view key) const override;
    int32_t GetInt(std::string_view key, int32_t defaultValue = 0) const override;
    int64_t GetLong(std::string_view key, int64_t defaultValue = 0) const override;
    bool GetBool(std::string_view key, bool defaultValue = false) const override;
    /// Null when the value is no object.
    Json GetJObject(std::string_view key) const;

protected:
    std::string GetJsonText(std::string_view key) const override;

private:
    /// Null when neither has the key.
    const Json& Find(std::string_view key) const;
    void ApplyRemoteSettings(SettingsOrigin origin);

    bool isDownloaded_ = false;
};

}

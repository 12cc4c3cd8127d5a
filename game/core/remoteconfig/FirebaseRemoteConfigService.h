#pragma once

#include <memory>

#include "engine/object/Object.h"
#include "game/Namespaces.h"
#include "game/common/remoteconfig/IRemoteConfigService.h"
#include "game/core/platform/CloudSettings.h"

namespace core {

class CloudPlatform;

/// The remote settings of the cloud platform over the defaults that ship with the app. Keys are read in lower case.
///
/// `RemoteConfig::OnConfigLoaded` comes after every load, also when the service can't be reached or doesn't answer: the
/// app then goes on with what it has.
class FirebaseRemoteConfigService : public IRemoteConfigService, public Object {
public:
    bool IsDownloaded() const override { return isDownloaded_; }
    /// The platform's project chooses the environment, and the defaults come from the shipped document.
    void LoadRemoteConfig(std::string_view environmentID = {}, std::string_view defaultConfig = {}) override;
    bool IsFirebaseEnabledForCountry(std::string_view countryCode) const override;

    std::string GetString(std::string_view key) const override;
    int32_t GetInt(std::string_view key, int32_t defaultValue = 0) const override;
    int64_t GetLong(std::string_view key, int64_t defaultValue = 0) const override;
    bool GetBool(std::string_view key, bool defaultValue = false) const override;

private:
    void OnDefaultsSet();
    void OnFetched(CloudSettings::Outcome outcome);
    void OnFetchFailed(const CloudSettings::FetchInfo& info);
    void OnActivated();
    void OnChanged(const CloudSettings::Change& change);
    Routine ApplyWhenLate();
    void ApplySettings();

    std::shared_ptr<CloudPlatform> platform_;
    /// None until they are loaded.
    CloudSettings* settings_ = nullptr;
    bool isDownloaded_ = false;
    Running late_;
};

}

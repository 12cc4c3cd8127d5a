#pragma once

#include <string>
#include <vector>

#include "game/liveops/service/InAppMessage.h"
#include "game/liveops/service/KinoaFeatureSettings.h"

namespace liveops {

/// What the live-ops service asks the game, and tells it.
class IKinoaConfig {
public:
    using FeatureSettings = OrderedMap<std::string, std::vector<KinoaFeatureSettings>>;

    virtual ~IKinoaConfig() = default;

    virtual std::string GameID() = 0;
    virtual std::string GameToken() = 0;
    /// Empty while nobody has signed in.
    virtual std::string UserId() = 0;
    virtual Json PlayerState() = 0;
    virtual void OnLocalInboxStorageUpdated(const Messages& messages, bool onLaunch) = 0;
    virtual void SetKinoaSessionId(const std::string& sessionId) = 0;
    virtual std::vector<std::string> FeatureSettingsKeys() = 0;
    virtual void OnFeatureSettingsDownloaded(const FeatureSettings& settings) = 0;
    /// Instead of being told, while live-ops is off.
    virtual bool ShouldDeleteKinoaInappIfKinoaDisabled() = 0;
    virtual bool ShouldEnableKinoa() = 0;
};

}

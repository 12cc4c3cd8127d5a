#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace bi {

/// The analytics library of the device.
class StrellBi {
public:
    struct Event {
        std::string name;
        std::map<std::string, std::string> strParams;
        std::map<std::string, int32_t> intParams;
        std::map<std::string, float> floatParams;
    };

    virtual ~StrellBi() = default;
    /// Also follows the app to the background and back.
    virtual void Initialise(const std::string& appId, const std::string& appToken, bool adTracking,
                            bool debugEnabled) = 0;
    virtual void SetAppSpecificIdentifier(const std::string& identifier) = 0;
    virtual void SetStrellUserId(const std::string& userId) = 0;
    virtual void SetPartnerDeviceId(const std::string& deviceId) = 0;
    /// Goes with every later event.
    virtual void AddCommonParam(const std::string& key, const std::string& value, bool sendToServer) = 0;
    virtual void LogCustomEvent(const Event& event) = 0;
    /// Unix milliseconds; 0 while it doesn't know.
    virtual int64_t GetCurrentTime() = 0;
    virtual void EnableLogs(bool enabled) = 0;

    /// A stand-in unless the program puts the real one here; null where there is none.
    static Global<std::shared_ptr<StrellBi>> Current;
};

}

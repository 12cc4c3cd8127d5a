#pragma once

#include <cstdint>
#include <string>

#include "engine/app/Global.h"
#include "game/bi/StrellBiParameterConstants.h"

namespace bi {

/// The one way to the analytics library. Without it events are dropped; its failures are logged and go no further.
class StrellBiIntegration {
public:
    static void Initialise(const std::string& appId, const std::string& appToken, bool adTracking, bool debugEnabled);
    static void SetAppSpecificIdentifier(const std::string& identifier);
    static void SetStrellUserId(const std::string& userId);
    static void SetPartnerDeviceId(const std::string& deviceId);
    /// Goes with every later event, until it is set again.
    static void AddCommonParamsWithKey(const std::string& key, const std::string& value, bool sendToServer);
    static void LogCustomEventWithEventName(const std::string& eventName, const StrParams& strParams,
                                            const IntParams& intParams, const FloatParams& floatParams);
    /// The library's time in unix milliseconds, or the device's.
    static int64_t GetCurrentTime();
    /// The library's own lines and those of this class; off at first.
    static void SetShouldShowLogs(bool show);

private:
    static inline Global<bool> shouldShowLogs_;
};

}

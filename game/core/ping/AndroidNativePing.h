#pragma once

#include <memory>
#include <string>

#include "game/core/ping/CustomPingResponse.h"

namespace core {

/// Starts a series of pings on the platform. Its record is always completed, also when it can't begin.
class AndroidNativePing {
public:
    static void ping(const std::string& hostName, int pingInterval, int timeOutMs, int count, int returnType,
                     std::shared_ptr<CustomPingResponse> customPingResponse);
};

}

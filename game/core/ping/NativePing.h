#pragma once

#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"
#include "game/core/ping/CustomPingResponse.h"

namespace core {

/// Measures the round trip to a host.
///
///     auto response = NativePing::GetPing("10.0.0.1", 0.3, 1, 3, 0);
///     co_await Until([response] { return response->done.load(); });
class NativePing {
public:
    /// Interval and time-out are in seconds. The return type changes nothing.
    static std::shared_ptr<CustomPingResponse> GetPing(const std::string& hostName, double pingInterval, double timeout,
                                                       int count, int returnType);

    /// Of the latest series.
    static inline Global<std::shared_ptr<CustomPingResponse>> customPingResponse;
};

}

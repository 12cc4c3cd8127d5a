/*
 * Starts a series with a fresh record, which is both returned and published as the latest.
 */
#include "game/core/ping/NativePing.h"

#include "game/core/ping/AndroidNativePing.h"

namespace core {

std::shared_ptr<CustomPingResponse> NativePing::GetPing(const std::string& hostName, double pingInterval,
                                                        double timeout, int count, int returnType) {
    auto response = std::make_shared<CustomPingResponse>();
    // The caller keeps its own record even if a later series replaces this one.
    customPingResponse = response;
    CustomLogger::Log("PING", "AndroidNativePing started before");
    // Seconds become whole milliseconds: 0.3 gives 300.
    AndroidNativePing::ping(hostName, static_cast<int>(pingInterval * 1000), static_cast<int>(timeout * 1000), count,
                            returnType, response);
    CustomLogger::Log("PING", "AndroidNativePing started after");
    return response;
}

}

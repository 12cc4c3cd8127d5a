/*
 * Connects the platform's pinger to a listener that fills in the caller's record, and sends
 * failures to start through that same listener.
 */
#include "game/core/ping/AndroidNativePing.h"

#include "game/core/ping/PingListenerCallBack.h"

namespace core {

void AndroidNativePing::ping(const std::string& hostName, int pingInterval, int timeOutMs, int count, int,
                             std::shared_ptr<CustomPingResponse> customPingResponse) {
    CustomLogger::Log("PING Android creating inet class");
    CustomLogger::Log("PING Android created inet class hostname: ", hostName);
    CustomLogger::Log("PING Android created inetAddressObj");
    auto listener = std::make_shared<PingListenerCallBack>(count, std::move(customPingResponse));
    // The listener finishes at the ping whose count is one below the total, which never comes for
    // 0, so a caller would wait forever.
    if (count <= 0) return listener->onPingException("No pings were asked for", 0);
    CustomLogger::Log("PING Android created pingObject");
    try {
        Pinger::Current->Start({hostName, pingInterval, timeOutMs, count}, listener);
        CustomLogger::Log("PING Android called start");
    } catch (const std::exception& failure) {
        listener->onPingException(failure.what(), 0);
    }
}

}

/*
 * Wraps the native ping in routines that poll its response until it is done. PingRegion sorts the
 * time into shared maps for a caller that waits for many regions, while PingRoutine hands a single
 * time to a callback.
 */
#include "game/battle/ping/PingUtility.h"

#include "game/core/ping/NativePing.h"

namespace battle {

constexpr double Interval = 0.3, Timeout = 1;

// The parameters are copies and shared pointers, because the routine goes on after the caller's
// loop has moved to the next region.
Routine PingUtility::PingRegion(AvailableRegions region, int pingThresholdValue,
                                std::shared_ptr<std::vector<std::string>> pingedIPs, std::shared_ptr<PingTimes> pingMap,
                                std::shared_ptr<PingTimes> outOfThresholdPingMap) {
    constexpr int Count = 3;
    CustomLogger::Log("PING NATIVE Pinging: ", region.IP + " region: " + region.region);
    std::shared_ptr<CustomPingResponse> response = NativePing::GetPing(region.IP, Interval, Timeout, Count, 0);
    co_await Until([response] { return response->done.load(); });

    int32_t time = response->time;
    CustomLogger::Log("PING NATIVE response time: ", fmt::format("{} region: {}", time, region.region));
    // With a threshold of 100, a time of 20 is near; 100, 0 and -1 are not.
    bool isNear = time > 0 && time < pingThresholdValue;
    (isNear ? *pingMap : *outOfThresholdPingMap)[region.IP] = time;
    // Follows the filing of the time, so an empty list means that the maps are complete. One entry
    // is erased per ping, so an address listed twice is waited for twice.
    if (auto pending = std::ranges::find(*pingedIPs, region.IP); pending != pingedIPs->end()) pingedIPs->erase(pending);
    CustomLogger::Log("PING NATIVE pingedIPs: ", Join(*pingedIPs, ", "));
}

Routine PingUtility::PingRoutine(std::string pingAddress, int pingCount,
                                 std::function<void(int)> OnPingRecievedCallback) {
    if (Trim(pingAddress).empty()) co_return;
    std::shared_ptr<CustomPingResponse> response = NativePing::GetPing(pingAddress, Interval, Timeout, pingCount, 0);
    co_await Until([response] { return response->done.load(); });
    // The time is passed on as it came, without the threshold test.
    if (OnPingRecievedCallback) OnPingRecievedCallback(response->time);
}

std::string PingUtility::Describe(const PingTimes& times) {
    std::vector<std::string> entries;
    for (const auto& [address, time] : times) entries.push_back(fmt::format("{}={}", address, time));
    return "{" + Join(entries, ",") + "}";
}

}

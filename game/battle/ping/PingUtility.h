#pragma once

#include "engine/routine/Routine.h"
#include "game/battle/ping/Regions.h"

namespace battle {

/// Milliseconds by address.
using PingTimes = OrderedMap<std::string, int32_t>;

/// Measures how far the game servers are.
class PingUtility {
public:
    /// Files the region's time in one of the two maps, then takes its address off the list of those under way.
    static Routine PingRegion(AvailableRegions region, int pingThresholdValue,
                              std::shared_ptr<std::vector<std::string>> pingedIPs, std::shared_ptr<PingTimes> pingMap,
                              std::shared_ptr<PingTimes> outOfThresholdPingMap);
    /// Tells the milliseconds to one address; without an address it never calls back.
    static Routine PingRoutine(std::string pingAddress, int pingCount, std::function<void(int)> OnPingRecievedCallback);
    /// "{10.0.0.1=20,10.0.0.2=-1}"
    static std::string Describe(const PingTimes& times);
};

}

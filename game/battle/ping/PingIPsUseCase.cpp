/*
 * Pings the configured regions side by side and waits until the last one has answered or failed.
 * The routines share a list of addresses under way and the two result maps. If no region is near
 * enough, the slow times go to analytics.
 */
#include "game/battle/ping/PingIPsUseCase.h"

#include "game/battle/ping/PingBiEvent.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/remoteconfig/GameServices.h"

namespace splash {

using namespace battle;

Routine PingIPsUseCase::Load(std::function<void(bool)> onComplete) {
    CustomLogger::Log("PING NATIVE PingIPsUseCase Load");
    if (!GameServices::RemoteConfig().GetBool("should_ping_on_game_start", true)) {
        CustomLogger::Log("PING NATIVE shouldPingOnGameStart is false");
        // Switched off by the settings, the step still counts as done, with the maps untouched.
        onComplete(true);
        co_return;
    }
    Regions availableRegions = Regions::FromSettings();
    CustomLogger::Log("PING NATIVE availableRegions: " + WriteJson(availableRegions));
    int threshold = GameServices::RemoteConfig().GetInt("ping_threshold_value", 100);
    auto pending = std::make_shared<std::vector<std::string>>();
    for (const AvailableRegions& region : availableRegions.regions) {
        // Listed before its routine starts, as that routine takes the address off again; added
        // afterwards, it could stay and block the wait.
        pending->push_back(region.IP);
        RoutineRunner::IStartRoutine(
            PingUtility::PingRegion(region, threshold, pending, PingMap, OutOfThresholdPingMap));
    }
    co_await Until([pending] { return pending->empty(); });

    CustomLogger::Log("PING NATIVE pingMap: " + PingUtility::Describe(*PingMap));
    // The exchange empties the map of slow times once they are reported.
    if (PingMap->IsEmpty()) PingBiEvent().sendGameServerNotFoundEvent(std::exchange(*OutOfThresholdPingMap, {}));
    onComplete(true);
}

}

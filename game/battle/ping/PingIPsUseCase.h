#pragma once

#include "game/battle/ping/PingUtility.h"
#include "game/common/lifetime/Singleton.h"

namespace splash {

/// Pings all regions of game servers at the app's start, so that matchmaking needn't.
class PingIPsUseCase : public Singleton<PingIPsUseCase> {
public:
    /// The addresses that have answered in time, and all others.
    const std::shared_ptr<battle::PingTimes> PingMap = std::make_shared<battle::PingTimes>();
    const std::shared_ptr<battle::PingTimes> OutOfThresholdPingMap = std::make_shared<battle::PingTimes>();

    /// Always ends with true.
    Routine Load(std::function<void(bool)> onComplete);
    std::shared_ptr<battle::PingTimes> GetPingMap() const { return PingMap; }
};

}

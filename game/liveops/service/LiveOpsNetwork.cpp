/*
 * Gives `Current` a function that makes a `FakeLiveOpsNetwork` as its initial value.
 */
#include "game/liveops/service/LiveOpsNetwork.h"

#include "game/liveops/service/FakeLiveOpsNetwork.h"

namespace liveops {

Global<std::shared_ptr<LiveOpsNetwork>> LiveOpsNetwork::Current{
    []() -> std::shared_ptr<LiveOpsNetwork> { return std::make_shared<FakeLiveOpsNetwork>(); }};

}

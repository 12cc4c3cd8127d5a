/*
 * Makes a FakeNativeDevice the default behind INativeDevice::Current.
 */
#include "game/core/device/INativeDevice.h"

#include "game/core/device/FakeNativeDevice.h"

namespace core {

// constinit demands initialisation at compile time, so other static initialisers find it ready.
constinit Global<std::shared_ptr<INativeDevice>> INativeDevice::Current{
    []() -> std::shared_ptr<INativeDevice> { return std::make_shared<FakeNativeDevice>(); }};

}

/*
 * Checks that the connection state follows what the device reports.
 */
#include "game/api/Network.h"

#include "engine/device/Device.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace api;

TEST(Network, AsksTheDeviceOnly) {
    TestApp app;
    auto check = [] {
        std::optional<ConnectionResult> result;
        // The callback must run before IsAvailable returns, because result is a local variable and
        // is read right afterwards.
        Network::IsAvailable([&](ConnectionResult found) { result = found; });
        return result;
    };
    EXPECT_EQ(check(), ConnectionResult::Working);
    Device::Current->reachability = Reachability::NotReachable;
    EXPECT_EQ(check(), ConnectionResult::NetorkCardDisabled);
    EXPECT_FALSE(ConnectionManager::Instance()->IsInternetAvailable());
}

#pragma once

#include <functional>
#include <optional>

#include "game/core/abtest/ServerABTestVariantData.h"

namespace core {

/// The tests that the server has put the player into. They are kept on the device until the server has another version
/// or the app is updated.
class ServerABTestUseCase {
public:
    OrderedMap<std::string, ServerABTestVariantData> serverAbTestData;

    /// Calls back with the HTTP status; 200 also for a signed-out player and for what the device has.
    void Configure(std::function<void(int64_t)> callback);
    void SaveABTestVariantDataToDisk(const ServerABTestVariantDataList& list);

private:
    static std::optional<ServerABTestVariantDataList> ReadFromDisk();
    void Fetch(std::function<void(int64_t)> callback);
    void Apply(const ServerABTestVariantDataList& list);
};

}

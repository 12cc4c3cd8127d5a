#pragma once

#include "game/common/remoteconfig/OSRemoteConfig.h"
#include "game/core/device/UserLocation.h"

namespace splash {

/// Where nobody may play for money, by the list in the remote settings. When in doubt a region is restricted.
class GameRestrictedRegions {
public:
    static bool IsRestrictedRegion(const core::UserLocation& userLocation);
    static bool IsRestrictedState(const common::GameRestrictedRegion& region, const engine::Text& userAreaCode);
    static bool IsRestrictedPostalCode(const common::GameRestrictedRegion& region, const engine::Text& userPostalCode);
};

}

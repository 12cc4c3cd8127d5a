/*
 * Looks up a video location by name in the remote settings, which are read anew at each call, so a
 * changed setting counts from the next call on.
 */
#include "game/ads/ISAdLocation.h"

#include "engine/data/OrderedMap.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"

namespace ads {

// The enumerator's name is the key in the settings, so renaming one loses its entry.
std::optional<AdsLocationInfo> FindAdLocation(ISAdLocation location) { return FindAdLocation(EnumName(location)); }

std::optional<AdsLocationInfo> FindAdLocation(const std::string& name, bool anyCase) {
    OrderedMap<std::string, AdsLocationInfo> locations;
    TryReadJson(GameServices::RemoteConfig().GetString(RemoteConfig::ADS_LOCATION_PLACEMENT_DATA), locations);
    // The first match wins. With `anyCase`, an earlier key that differs in case comes before a
    // later exact one.
    for (const auto& [key, info] : locations)
        if (key == name || (anyCase && EqualsIgnoreCase(key, name))) return info;
    return std::nullopt;
}

}

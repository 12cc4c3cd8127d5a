/*
 * Formats the update settings as readable lines; of the restricted regions it gives only the
 * number, without areRegionsUnreadable.
 */
#include "game/common/remoteconfig/OSRemoteConfig.h"

namespace common {

std::string OSRemoteConfig::ToString() const {
    return fmt::format(
        "-- OS Config --\nForce Update Version: {}\nOptional Update Version: {}\nDownload Link: {}\n"
        "Game Restricted Regions Count: {}",
        ForceUpdateVersion, OptionalUpdateVersion, GameDownloadLink, GameRestrictedRegions.size());
}

}

#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"

namespace common {

/// Where cash play is restricted: a country's areas, or a range of its postal codes.
struct GameRestrictedRegion {
    std::string cc;
    std::vector<std::string> ac;
    std::string sp;
    std::string ep;
};
RECORD(GameRestrictedRegion, cc, ac, sp, ep)

/// Which versions of the app must or may be updated, and the restricted regions.
class OSRemoteConfig {
public:
    std::string ForceUpdateVersion = "Force Update Version";
    std::string GameDownloadLink = "Game download link";
    std::vector<GameRestrictedRegion> GameRestrictedRegions;
    /// There is a list, but it can't be read: until it can, nobody plays for money.
    bool areRegionsUnreadable = false;
    std::string OptionalUpdateVersion = "Optional Update Version";

    std::string ToString() const;
};
RECORD(OSRemoteConfig, ForceUpdateVersion, GameDownloadLink, GameRestrictedRegions, OptionalUpdateVersion)

}

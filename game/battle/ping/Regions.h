#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace battle {

/// A region of game servers.
struct AvailableRegions {
    /// Its display name.
    std::string region;
    /// The address to ping; also the region's key in the ping maps.
    std::string IP;
};
RECORD(AvailableRegions, region, IP)

struct Regions {
    std::vector<AvailableRegions> regions;

    /// An unreadable document is logged and names none.
    static Regions FromSettings();
};
RECORD(Regions, regions)

/// One server in the place of all regions.
struct ForcedServerIP {
    std::string IP;
    int32_t Port = 0;
};
RECORD(ForcedServerIP, IP, Port)

}

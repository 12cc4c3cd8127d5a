#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/core/configuration/Config.h"
#include "game/gear/GearAbbreviationsData.h"
#include "game/gear/GearAbilitiesData.h"
#include "game/gear/GearModelInfo.h"

namespace gear {

/// How a match server reaches the character service of one environment.
struct GearService {
    /// "https://server/character/service/external/apps/tessivo.ralvanto". Empty: only the backup files are read.
    std::string url;
    /// A credential: never log it.
    std::string token;
};
RECORD(GearService, url, token)

/// Fills the template store of a match server, which has no player whose sign-in could fetch it. What the services
/// don't give comes from the files "nftTemplate.json", "GEAR_ABILITIES.json" and "GEAR_SET_ABBREVIATION.json".
class ServerGearLoader : public PersistentComponentSingleton<ServerGearLoader> {
public:
    /// What one environment's service gave.
    struct ServiceEntry {
        GearService service;
        GearModelInfo::Templates GearData;
        GearAbilitiesData GearAbilitiesData;
        GearAbbreviationsData GearAbbreviationsData;
        /// Answers that are still to come.
        int waiting = 0;
    };

    /// Where the backup files lie, and "gearServices.json" with the services' addresses and tokens by environment.
    std::string folder = ".";

    /// In the order in which they are asked.
    OrderedMap<Environment, ServiceEntry> serviceData;
    bool gearLoaded = false;

    void OnStart() override;
    /// Fills the store once, as soon as all is there.
    void OnFrame() override;

    void FetchGear(Environment environment);
    /// Hands the environment's data to the store, or those of the first one when it isn't known.
    void LoadGear(Environment environment);

private:
    Routine FetchAll();
};

}

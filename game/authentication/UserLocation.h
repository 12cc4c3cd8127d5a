#pragma once

#include <optional>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// Where the server places the player.
struct UserLocation {
    Text countryIsoCode;
    Text postalCode;
    std::optional<double> latitude;
    std::optional<double> longitude;
    /// The widest and the narrowest administrative area.
    Text leastSpecificSubDivisionIso;
    Text mostSpecificSubDivisionIso;
};
RECORD(UserLocation, countryIsoCode, postalCode, latitude, longitude, leastSpecificSubDivisionIso,
       mostSpecificSubDivisionIso)

}

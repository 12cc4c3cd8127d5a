#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/common/remoteconfig/StorageKey.h"

namespace core {

/// Where the server placed the player at the last sign-in.
struct GeoLocation {
    /// An unknown country.
    static constexpr const char* ABSENT_COUNTRY_CODE = "ZZ";
    /// The whole of a country.
    static constexpr const char* ALL_AREAS = "ALL";
    static constexpr StoredJson SERVER_DETECTED_GEO_LOCATION{"SERVER_DETECTED_GEO_LOCATION"};

    Text countryIsoCode;
    Text postalCode;
    Text administrativeAreaIsoCode;
};
RECORD(GeoLocation, countryIsoCode, postalCode, administrativeAreaIsoCode)

}

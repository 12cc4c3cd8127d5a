#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/common/remoteconfig/StorageKey.h"

namespace core {

/// Where the device is, as it was last resolved. Any part may be unknown.
struct UserLocation {
    /// Where it is kept.
    static constexpr StoredJson LastFetched{"LAST_FETCHED_LOCATION"};

    Text postalCode;
    /// An ISO code.
    Text userCountry;
    Text userState;
};
RECORD(UserLocation, postalCode, userCountry, userState)

}

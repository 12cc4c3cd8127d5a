/*
 * Reads the list of server regions from the remote settings.
 */
#include "game/battle/ping/Regions.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"

namespace battle {

Regions Regions::FromSettings() {
    // Created outside the guarded call, so a failed read leaves an empty list to return.
    Regions regions;
    Guarded(RemoteConfig::SERVER_REGIONS,
            [&] { regions = GameServices::RemoteConfig().GetData<Regions>(RemoteConfig::SERVER_REGIONS); });
    return regions;
}

}

/*
 * Reads the default gear record from the remote settings at each call and picks the field for one
 * slot type, so no result is kept here between calls.
 */
#include "game/character/DefaultGear.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"

namespace character {

std::string DefaultGear::TemplateFor(std::string_view subType) {
    DefaultGear gear;
    Guarded(RemoteConfig::DEFAULT_GEAR,
            [&] { gear = GameServices::RemoteConfig().GetData<DefaultGear>(RemoteConfig::DEFAULT_GEAR); });
    if (subType == "Headwear") return gear.Headwear;
    if (subType == "Outfit") return gear.Outfit;
    if (subType == "Feet") return gear.Feet;
    return subType == "Racket" ? gear.Racket : "";
}

}

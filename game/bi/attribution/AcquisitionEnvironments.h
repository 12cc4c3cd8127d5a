#pragma once

#include "game/core/configuration/Config.h"

namespace bi {

/// Advertisers hear only of players in production and on the stage.
constexpr bool TellsAdvertisers(Environment environment = Config::GetEnvironment()) {
    return environment == Environment::EnvTypeProd || environment == Environment::EnvTypeStage;
}

}

#pragma once

#include "engine/app/Global.h"
#include "game/Namespaces.h"
#include "game/common/remoteconfig/IRemoteConfigService.h"

namespace core {

/// Where every feature finds the remote settings.
///
///     GameServices::RemoteConfig().GetInt(RemoteConfig::CASH_GAME_MIN_AGE)
class GameServices {
public:
    /// Registers the provider that the build uses.
    static void Init();
    static inline Global<bool> Initialized;

    static IRemoteConfigService& RemoteConfig();
};

}

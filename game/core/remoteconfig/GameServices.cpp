/*
 * Chooses the remote settings provider by the build's configuration and hands it to the service
 * locator, from which RemoteConfig fetches it on each call. Init only registers the provider;
 * loading the settings is a separate step for the caller.
 */
#include "game/core/remoteconfig/GameServices.h"

#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/configuration/Config.h"
#include "game/core/remoteconfig/FirebaseRemoteConfigService.h"

namespace core {

void GameServices::Init() {
    // Held as the interface, whichever class is made, because RemoteConfig looks it up under that
    // type.
    std::shared_ptr<IRemoteConfigService> provider;
    if (Config::UseFirebaseRemoteConfig()) {
        CustomLogger::Log("GameServices", "Using Firebase remote config.");
        provider = std::make_shared<FirebaseRemoteConfigService>();
    } else {
        CustomLogger::Log("GameServices", "Using the engine's remote config.");
        provider = std::make_shared<EngineRemoteConfigService>();
    }
    ServiceLocator::Instance().Register(provider);
    Initialized = true;
}

// Dereferences what the locator returns, so Init must have run before.
IRemoteConfigService& GameServices::RemoteConfig() {
    return *ServiceLocator::Instance().GetService<IRemoteConfigService>();
}

}

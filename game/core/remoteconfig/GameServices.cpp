#include "game/core/remoteconfig/GameServices.h"

#include "game/common/lifetime/ServiceLocator.h"
#include "game/core/remoteconfig/FirebaseRemoteConfigService.h"

namespace core {

void GameServices::Init() {
    CustomLogger::Log("GameServices", "Using Firebase remote config.");
    ServiceLocator::Instance().Register<IRemoteConfigService>(std::make_shared<FirebaseRemoteConfigService>());
    Initialized = true;
}

IRemoteConfigService& GameServices::RemoteConfig() {
    return *ServiceLocator::Instance().GetService<IRemoteConfigService>();
}

}

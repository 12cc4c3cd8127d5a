/*
 * Subscribes to the loaded event first and asks for the remote settings second, so that a load
 * that ends at once is heard too.
 */
#include "game/splash/tasks/ConfigFetchTask.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/GameServices.h"

namespace splash {

namespace {

// Holds the subscription beyond Execute, which doesn't wait for the settings. Another run of the
// task overwrites it.
Global<Subscription> listening;

}

Routine ConfigFetchTask::Execute(Completion OnComplete) {
    listening = RemoteConfig::OnConfigLoaded->Add([done = Timed(OnComplete)] {
        CustomLogger::Log("ConfigFetchTask",
                          Fill("Current version: {0}, Force update version: {1}", DeviceUtils::GetAppVersion(),
                               RemoteConfig::OSConfig->ForceUpdateVersion));
        done(true);
    });
    const GameConfigManager& build = **GameConfigManager::Instance;
    GameServices::RemoteConfig().LoadRemoteConfig(build.GetRemoteConfigEnvironment(), build.GetDefaultConfig());
    co_return;
}

}

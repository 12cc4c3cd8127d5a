#pragma once

#include "engine/object/Object.h"
#include "game/api/NetworkManager.h"
#include "game/core/startup/StartupTask.h"

namespace authentication {

/// Makes the device known to the server at the first start, and tells it of each new version of the app.
class DeviceRegistrationTask : public splash::StartupTask {
public:
    /// Without a network it reports when a retry has ended; for a banned device never.
    Routine Execute(Completion OnComplete) override;

private:
    void Register(Completion OnComplete);
    void ShouldUpdateDeviceInfoOnServer(Completion OnComplete);
    /// Stores the record that the server answers with, or tells the player why there is none.
    api::NetworkManager::Callback KeepRecord(Completion OnComplete, std::function<void()> onKept = nullptr);
};

}

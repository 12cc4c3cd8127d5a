#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Fetches the versions of the server's tables, and its public key. It only ever reports success.
class VersionDataFetchTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
    std::string GetProcessInfo() const override { return "App Initializing"; }
};

}

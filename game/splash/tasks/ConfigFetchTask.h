#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Loads the remote settings. It reports when they can be used, fresh or not, and again whenever new ones come.
class ConfigFetchTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}

#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Pings the regions of game servers. The start-up doesn't wait for it.
class PingIPsTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}

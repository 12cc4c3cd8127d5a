#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Learns the player's variants. Whatever comes of that is a success.
class ABTestInitializeTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}

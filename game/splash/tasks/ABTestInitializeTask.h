#pragma once

#include "game/splash/tasks/StartupTask.h"

namespace splash {

/// Learns the player's variants. Whatever comes of that is a success.
class ABTestInitializeTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}

#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Starts the cloud platform, and reports whether it is there.
class FirebaseInitialiseTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}

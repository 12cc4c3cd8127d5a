#pragma once

#include "engine/object/Object.h"
#include "game/core/startup/IBackgroundTaskExecutor.h"

namespace splash {

/// Base of the tasks that have no progress to show.
class StartupTask : public IBackgroundTaskExecutor, public Object {
public:
    float GetProgress() const override { return 0; }
    std::string GetProcessInfo() const override { return ""; }

protected:
    /// The same completion, which also logs how long the task has taken from now on.
    Completion Timed(Completion OnComplete) const;
};

}

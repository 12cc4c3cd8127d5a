#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/routine/Routine.h"
#include "game/Namespaces.h"

namespace splash {

/// One piece of the app's start-up.
class IBackgroundTaskExecutor {
public:
    /// Told whether the task succeeded.
    using Completion = std::function<void(bool)>;

    virtual ~IBackgroundTaskExecutor() = default;

    /// Whoever starts the task starts this routine. It may end before the completion is called; a task that never calls
    /// it holds the start-up.
    virtual Routine Execute(Completion OnComplete) = 0;
    /// 0 to 1.
    virtual float GetProgress() const = 0;
    /// A short text for the progress bar.
    virtual std::string GetProcessInfo() const = 0;
    /// By which it is logged and counted: that of its class.
    virtual std::string Name() const;
};

using BackgroundTasks = std::vector<std::shared_ptr<IBackgroundTaskExecutor>>;

}

#pragma once

#include <memory>

#include "engine/object/Object.h"
#include "game/core/startup/IBackgroundTaskExecutor.h"
#include "game/splash/IProgressUpdater.h"

namespace splash {

/// Keeps the progress bar moving: most of it follows the time, the rest the tasks.
class SplashProgressHandler : public Object {
public:
    static constexpr float REAL_TASK_WEIGHTAGE = 0.3f;
    static constexpr float FABRICATED_TASK_WEIGHTAGE = 0.7f;
    static constexpr float FABRICATED_LOAD_TIME = 5;

    /// Shows 0 at once, and goes on until the bar is full or `OnEnd`.
    static std::shared_ptr<SplashProgressHandler> Start(size_t totalTasksCount, Ref<IProgressUpdater> progressUpdater);

    float Progress() const { return progress_; }
    /// The tasks before it count as done.
    void StartNewTask(std::shared_ptr<IBackgroundTaskExecutor> backgroundTask);
    /// The display isn't told.
    void OnEnd();

private:
    Routine Advance();

    Ref<IProgressUpdater> progressUpdater_;
    std::shared_ptr<IBackgroundTaskExecutor> backgroundTask_;
    float weightagePerTask_ = 1;
    int currentTaskIndex_ = -1;
    float progress_ = 0;
    Running progressRoutine_;
};

}

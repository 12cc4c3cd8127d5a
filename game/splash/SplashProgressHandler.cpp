/*
 * Computes the bar's value in a routine that runs beside the tasks and passes it to the updater.
 * Start launches that routine, StartNewTask changes which task it reads, and OnEnd stops it.
 */
#include "game/splash/SplashProgressHandler.h"

#include "game/common/threading/RoutineRunner.h"

namespace splash {

std::shared_ptr<SplashProgressHandler> SplashProgressHandler::Start(size_t totalTasksCount,
                                                                    Ref<IProgressUpdater> progressUpdater) {
    auto handler = std::make_shared<SplashProgressHandler>();
    handler->progressUpdater_ = progressUpdater;
    // At least one task is assumed, so an empty list doesn't divide by zero.
    handler->weightagePerTask_ = 1.0f / static_cast<float>(std::max<size_t>(totalTasksCount, 1));
    RoutineRunner::IStartRoutine(handler->progressRoutine_, handler->Advance());
    return handler;
}

void SplashProgressHandler::StartNewTask(std::shared_ptr<IBackgroundTaskExecutor> backgroundTask) {
    ++currentTaskIndex_;
    backgroundTask_ = std::move(backgroundTask);
}

void SplashProgressHandler::OnEnd() {
    progressRoutine_.Stop();
    progress_ = 1;
}

// Its time moves by one step for each wait, however long the frame was.
Routine SplashProgressHandler::Advance() {
    constexpr float Step = 0.01f;
    // Time stops at 5 seconds, where its share is the full 0.7; the rest has to come from the
    // tasks or from OnEnd.
    for (float time = 0; progress_ < 1; time = std::min(time + Step, FABRICATED_LOAD_TIME)) {
        // With the second of two tasks half done, 1.5 * 0.5 * 0.3 = 0.225; at 2.5 seconds the time
        // adds 0.35, which makes 0.575. Before the first task the index is -1, hence the explicit
        // 0.
        float tasksDone = backgroundTask_ ? static_cast<float>(currentTaskIndex_) + backgroundTask_->GetProgress() : 0;
        progress_ = time / FABRICATED_LOAD_TIME * FABRICATED_TASK_WEIGHTAGE +
                    tasksDone * weightagePerTask_ * REAL_TASK_WEIGHTAGE;
        if (progressUpdater_) progressUpdater_->UpdateProgress(progress_);
        co_await RealSeconds(Step);
    }
}

}

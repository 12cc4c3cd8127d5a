/*
 * Wraps a task's completion so that the time until it is called gets measured under the task's
 * name.
 */
#include "game/core/startup/StartupTask.h"

#include "game/common/logging/TimeProfiler.h"

namespace splash {

StartupTask::Completion StartupTask::Timed(Completion OnComplete) const {
    TimeProfiler profiler(Name());
    profiler.Start();
    // The profiler is copied into the callback, already started, because the callback outlives
    // this method. The lambda is mutable since End is called on that copy. An empty completion is
    // allowed and is simply not called.
    return [profiler, OnComplete = std::move(OnComplete)](bool succeeded) mutable {
        profiler.End();
        if (OnComplete) OnComplete(succeeded);
    };
}

}

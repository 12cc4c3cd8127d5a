/*
 * Reports success when the picture hook answers, whatever code it brings.
 */
#include "game/splash/tasks/ProfilePicLoaderTask.h"

#include "game/core/startup/StartupHooks.h"

namespace splash {

Routine ProfilePicLoaderTask::Execute(Completion OnComplete) {
    (*StartupHooks::LoadProfilePic)([done = Timed(OnComplete)](int64_t) { done(true); });
    co_return;
}

}

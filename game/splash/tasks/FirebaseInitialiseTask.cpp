/*
 * Asks the Firebase manager to initialize and reports success for the status Available alone; any
 * other status is a failure.
 */
#include "game/splash/tasks/FirebaseInitialiseTask.h"

#include "game/core/remoteconfig/FirebaseManager.h"

namespace splash {

Routine FirebaseInitialiseTask::Execute(Completion OnComplete) {
    FirebaseManager::Instance()->Initialize(
        [done = Timed(OnComplete)](DependencyStatus status) { done(status == DependencyStatus::Available); });
    co_return;
}

}

/*
 * Runs the handler's Configure as a routine of its own, so Execute ends without waiting; the
 * callback makes the report.
 */
#include "game/splash/tasks/ABTestInitializeTask.h"

#include "game/common/threading/RoutineRunner.h"
#include "game/gameContent/abtest/ABTestHandler.h"

namespace splash {

Routine ABTestInitializeTask::Execute(Completion OnComplete) {
    RoutineRunner::IStartRoutine(
        ABTestHandler::Instance()->Configure([done = Timed(OnComplete)](bool) { done(true); }));
    co_return;
}

}

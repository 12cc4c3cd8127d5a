/*
 * Starts the pings as a routine of their own and returns; when they answer, success is reported
 * whatever the flag says, and the end is logged after that.
 */
#include "game/splash/tasks/PingIPsTask.h"

#include "game/battle/ping/PingIPsUseCase.h"
#include "game/common/threading/RoutineRunner.h"

namespace splash {

Routine PingIPsTask::Execute(Completion OnComplete) {
    CustomLogger::Log("PING NATIVE task started");
    RoutineRunner::IStartRoutine(PingIPsUseCase::Instance()->Load([complete = Timed(std::move(OnComplete))](bool) {
        complete(true);
        CustomLogger::Log("PING NATIVE task ended");
    }));
    co_return;
}

}

/*
 * Hands both ways of starting a routine to the one shared component, which runs it.
 */
#include "game/common/threading/RoutineRunner.h"

namespace common {

Running RoutineRunner::IStartRoutine(Routine routine) { return Instance()->StartRoutine(std::move(routine)); }

void RoutineRunner::IStartRoutine(Running& handle, Routine routine) {
    Instance()->StartRoutine(handle, std::move(routine));
}

}

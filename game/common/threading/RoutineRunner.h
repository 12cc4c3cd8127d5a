#pragma once

#include "game/common/lifetime/ComponentSingleton.h"

namespace common {

/// Runs the routines of plain objects across scene changes.
class RoutineRunner : public PersistentComponentSingleton<RoutineRunner> {
public:
    static engine::Running IStartRoutine(engine::Routine routine);
    /// Stores the handle before the routine takes its first step.
    static void IStartRoutine(engine::Running& handle, engine::Routine routine);
    /// An empty handle is ignored.
    static void IStopRoutine(engine::Running& handle) { handle.Stop(); }
};

}

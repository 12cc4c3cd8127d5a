/*
 * Logs a named start and end time and the seconds between them, so Start must run before End.
 */
#include "game/common/logging/TimeProfiler.h"

#include "engine/date/Now.h"
#include "game/common/logging/CustomLogger.h"

namespace common {

void TimeProfiler::Start() {
    CustomLogger::Log("PROFILER", name_ + " profiling started.");
    currentTime_ = LocalNow();
    CustomLogger::Log("PROFILER", fmt::format("{} start time {}.", name_, currentTime_.ToString()));
}

void TimeProfiler::End() {
    // Read before the logging below, which therefore doesn't count towards the result.
    DateTime now = LocalNow();
    CustomLogger::Log("PROFILER", fmt::format("{} end time {}.", name_, now.ToString()));
    CustomLogger::Log("PROFILER", Fill("{0} took {1} secs.", name_, (now - currentTime_).TotalSeconds()));
}

}

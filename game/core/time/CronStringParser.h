#pragma once

#include <cstdint>
#include <string_view>

namespace core {

/// Finds the time windows that begin by a cron schedule and last equally long. All times are unix seconds. Throws
/// CronError for a text that is no schedule.
class CronStringParser {
public:
    /// The number of the window that is open by the server's clock, counted from 0 at the start; -1 when none is.
    /// Without a schedule there is one window from start to end.
    static int GetOccurenceId(int64_t startTime, int64_t endTime, int64_t duration, std::string_view cronStr);
    /// The same by another clock.
    static int GetOccurenceIdAt(int64_t now, int64_t startTime, int64_t endTime, int64_t duration,
                                std::string_view cronStr);
    /// When the window that is open began, or else when the next one does; -1 when none comes.
    static int64_t GetActiveOccurenceEpoch(int64_t startTime, int64_t currentEpoch, std::string_view cronStr,
                                           int64_t duration);
};

}

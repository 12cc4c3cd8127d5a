/*
 * Finds the open window by looking back one duration from the given time, since a window that is
 * still running can't have begun earlier.
 */
#include "game/core/time/CronStringParser.h"

#include "engine/date/Cron.h"
#include "game/core/time/TimeUtility.h"

namespace core {

int CronStringParser::GetOccurenceId(int64_t startTime, int64_t endTime, int64_t duration, std::string_view cronStr) {
    return GetOccurenceIdAt(TimeUtility::GetServerTime(), startTime, endTime, duration, cronStr);
}

int CronStringParser::GetOccurenceIdAt(int64_t now, int64_t startTime, int64_t endTime, int64_t duration,
                                       std::string_view cronStr) {
    if (cronStr.empty()) return startTime <= now && now <= endTime ? 0 : -1;
    Cron cron(cronStr);
    // The search never starts before the period: with now 1000, duration 300 and start 800, it
    // begins at 800, not 700.
    std::optional<int64_t> open = cron.NextFrom(std::max(startTime, now - duration));
    // A start that is still to come means that no window is open yet.
    if (!open || *open >= endTime || *open > now) return -1;
    int64_t id = cron.Count(startTime, *open);
    // A window that begins right now counts only when it isn't the first.
    return id == 0 && *open == now ? -1 : static_cast<int>(id);
}

int64_t CronStringParser::GetActiveOccurenceEpoch(int64_t startTime, int64_t currentEpoch, std::string_view cronStr,
                                                  int64_t duration) {
    if (cronStr.empty()) return startTime;
    return Cron(cronStr).NextAfter(currentEpoch - duration).value_or(-1);
}

}

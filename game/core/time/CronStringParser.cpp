#include "game/core/time/CronStringParser.h"

#include "engine/date/Cron.h"
#include "game/core/time/TimeUtility.h"

namespace core {

int CronStringParser::GetOccurenceId(int64_t startTime, int64_t endTime, int64_t duration, std::string_view cronStr) {
    int64_t now = TimeUtility::GetServerTime();
    if (cronStr.empty()) return startTime <= now && now <= endTime ? 0 : -1;
    Cron cron(cronStr);
    std::optional<int64_t> time = cron.NextFrom(startTime);
    // A window that begins right now counts only when it isn't the first.
    if (!time || *time >= now) return -1;
    for (int id = 0; time && *time < endTime && *time <= now; time = cron.NextAfter(*time), ++id)
        if (now <= *time + duration) return id;
    return -1;
}

int64_t CronStringParser::GetActiveOccurenceEpoch(int64_t startTime, int64_t currentEpoch, std::string_view cronStr,
                                                  int64_t duration) {
    if (cronStr.empty()) return startTime;
    return Cron(cronStr).NextAfter(currentEpoch - duration).value_or(-1);
}

}

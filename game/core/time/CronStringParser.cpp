#include "game/core/time/CronStringParser.h"

#include <map>
#include <tuple>

#include "engine/app/Global.h"
#include "engine/date/Cron.h"
#include "game/core/time/TimeUtility.h"

namespace core {

namespace {

/// The windows of one schedule. Each question goes on counting where the last one stopped.
class Windows {
public:
    explicit Windows(std::string_view cronStr) : cron_(cronStr) {}

    int IdAt(int64_t now, int64_t startTime, int64_t endTime, int64_t duration) {
        if (now < lastAsked_) {
            id_ = 0;
            window_ = cron_.NextFrom(startTime);
        }
        lastAsked_ = now;
        for (; window_ && *window_ < endTime && *window_ + duration < now; ++id_) window_ = cron_.NextAfter(*window_);
        // A window that begins right now counts only when it isn't the first.
        bool isOpen = window_ && *window_ < endTime && (id_ == 0 ? *window_ < now : *window_ <= now);
        return isOpen ? id_ : -1;
    }

private:
    Cron cron_;
    int id_ = 0;
    std::optional<int64_t> window_;
    int64_t lastAsked_ = INT64_MAX;
};

using Schedule = std::tuple<int64_t, int64_t, int64_t, std::string>;
Global<std::map<Schedule, Windows>> counted;

}

int CronStringParser::GetOccurenceId(int64_t startTime, int64_t endTime, int64_t duration, std::string_view cronStr) {
    return GetOccurenceIdAt(TimeUtility::GetServerTime(), startTime, endTime, duration, cronStr);
}

int CronStringParser::GetOccurenceIdAt(int64_t now, int64_t startTime, int64_t endTime, int64_t duration,
                                       std::string_view cronStr) {
    if (cronStr.empty()) return startTime <= now && now <= endTime ? 0 : -1;
    auto found = counted->try_emplace({startTime, endTime, duration, std::string(cronStr)}, cronStr).first;
    return found->second.IdAt(now, startTime, endTime, duration);
}

int64_t CronStringParser::GetActiveOccurenceEpoch(int64_t startTime, int64_t currentEpoch, std::string_view cronStr,
                                                  int64_t duration) {
    if (cronStr.empty()) return startTime;
    return Cron(cronStr).NextAfter(currentEpoch - duration).value_or(-1);
}

}

/*
 * Adds up the answered pings and publishes their average after the last one.
 */
#include "game/core/ping/PingListenerCallBack.h"

namespace core {

void PingListenerCallBack::onPing(int64_t timeMs, int count) {
    CustomLogger::Log("PING Result Android: ", fmt::format("{}, count: {}", timeMs, count));
    if (timeMs >= 0) {
        sumServerPingTime_ += timeMs;
        ++countGotValidPing_;
    }
    // Counts start at 0, so the third of three pings arrives as 2.
    if (count + 1 != totalCount_) return;
    // Whole-number division: 40, -1 and 51 give 91 / 2 = 45.
    auto averagePingTime = static_cast<int32_t>(countGotValidPing_ > 0 ? sumServerPingTime_ / countGotValidPing_ : -1);
    CustomLogger::Log("PING averagePingTime", std::to_string(averagePingTime));
    Finish(averagePingTime);
}

void PingListenerCallBack::onPingException(const std::string& exception, int count) {
    CustomLogger::Log("onPingException: ", fmt::format("count: {} ({})", count, exception));
    Finish(-1);
}

void PingListenerCallBack::Finish(int32_t time) {
    customPingResponse_->time = time;
    // Set last, so whoever sees it finds the time in place.
    customPingResponse_->done = true;
}

}

#include "engine/app/SystemClock.h"

#include <ctime>

#include "engine/app/App.h"

namespace engine {

void FollowSystemClock() {
    App::Current().EachFrame(Phase::Input, [] {
        Time().utc = std::chrono::time_point_cast<std::chrono::microseconds>(std::chrono::system_clock::now());
    });
}

std::chrono::minutes SystemZone() {
    std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return std::chrono::minutes(local.tm_gmtoff / 60);
}

}

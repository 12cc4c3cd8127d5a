#include "engine/app/SystemClock.h"

#include <ctime>

#include "engine/app/App.h"

namespace engine {

// The analytics library's clock is as far ahead as before.
void FollowSystemClock() {
    App::Current().EachFrame(Phase::Input, [] {
        using std::chrono::floor, std::chrono::milliseconds;
        auto now = floor<milliseconds>(std::chrono::system_clock::now());
        auto before = std::exchange(Time().utc, now);
        if (Time().analytics) *Time().analytics += (now - floor<milliseconds>(before)).count();
    });
}

std::chrono::minutes SystemZone() {
    std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return std::chrono::minutes(local.tm_gmtoff / 60);
}

}

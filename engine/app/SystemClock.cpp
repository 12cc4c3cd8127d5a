#include "engine/app/SystemClock.h"

#include "engine/app/App.h"

namespace engine {

void FollowSystemClock() {
    App::Current().EachFrame(Phase::Input, [] {
        Time().utc = std::chrono::time_point_cast<std::chrono::microseconds>(std::chrono::system_clock::now());
    });
}

}

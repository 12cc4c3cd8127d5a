/*
 * Turns an end time into the seconds that remain and drives a coroutine with them until they reach
 * 0.
 */
#include "game/core/time/ServerCountdown.h"

#include <algorithm>
#include <limits>

#include "engine/routine/Waits.h"
#include "game/core/time/TimeUtility.h"

namespace core {

int SecondsUntil(int64_t end) {
    int64_t now = TimeUtility::GetServerTime();
    return end <= now ? 0 : static_cast<int>(std::min<int64_t>(end - now, std::numeric_limits<int>::max()));
}

Routine CountDownTo(int64_t end, std::function<void(int)> onTick, std::function<void()> onEnd, int step) {
    while (true) {
        int left = SecondsUntil(end);
        if (onTick) onTick(left);
        if (left == 0) break;
        // The last wait is cut to what remains: with 5 seconds left and a step of 3, the ticks are
        // 5, 2 and 0.
        co_await RealSeconds(std::min(step, left));
    }
    if (onEnd) onEnd();
}

}

/*
 * Wraps plain callbacks in routines.
 */
#include "engine/routine/Calls.h"

namespace engine {

Routine CallAfter(double seconds, std::function<void()> call) {
    co_await Seconds(seconds);
    call();
}

Routine CallEvery(double seconds, std::function<void()> call, double first) {
    for (double due = Time().GameTime() + first;;) {
        co_await Seconds(due - Time().GameTime());
        due += seconds;
        // Missed beats are dropped: due at 3, period 1, woken at 5.5, the next is 6.5, not 4.
        if (due <= Time().GameTime()) due = Time().GameTime() + seconds;
        Guarded("repeated call", call);
    }
}

}

/*
 * Turns the app clock's reading into dates, deriving local time from UTC.
 */
#include "engine/date/Now.h"

#include "engine/app/Clock.h"

namespace engine {

DateTime UtcNow() {
    // Ten ticks for each count of the clock, which is thus in microseconds.
    auto ticks = Time().utc.time_since_epoch().count() * (Duration::TicksPerMillisecond / 1000);
    return DateTime::FromUnixSeconds(0) + Duration::FromTicks(ticks);
}

DateTime LocalNow() { return UtcNow().ToLocal(static_cast<int>(Time().zone.count())); }

}

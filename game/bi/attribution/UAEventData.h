#pragma once
// When the user-acquisition events are due. Days and hours count from the account's creation.

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace bi {

struct SpentDaysEventData {
    /// At least.
    int32_t Day = 0;
    /// Exactly.
    int32_t NumberOfMatches = 0;
};
RECORD(SpentDaysEventData, Day, NumberOfMatches)

struct SessionBasedEventData {
    /// On this day only.
    int32_t Day = 0;
    /// Minutes.
    float SessionLength = 0;
};
RECORD(SessionBasedEventData, Day, SessionLength)

/// Hours; both lie outside.
struct RetentionEventData {
    float StartTime = 0;
    float EndTime = 0;
};
RECORD(RetentionEventData, StartTime, EndTime)

}

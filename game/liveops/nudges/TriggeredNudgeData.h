#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace liveops {

/// How often a nudge was shown, and when last, in seconds of the server's clock.
struct TriggeredNudgeData {
    Text NudgeId;
    int32_t Frequency = 0;
    int64_t LastShownTime = 0;
};
RECORD(TriggeredNudgeData, (NudgeId, "nudgeId"), (Frequency, "frequency"), (LastShownTime, "lastShownTime"))

}

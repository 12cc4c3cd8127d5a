#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace backend {

/// The simulated players of a tournament: an event's "rivals".
struct RivalPlan {
    /// The early ones have a score when it opens; the late ones join after its first person.
    int32_t early = 0, late = 0;
    /// What an entry of theirs may score, from the worst to the best.
    std::vector<int32_t> scores;
};
RECORD(RivalPlan, early, late, scores)

}

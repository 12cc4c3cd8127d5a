#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"

namespace match {

/// How often the player activated one gear item in a match, with an entry in each list for every point.
struct ActiveGearStatsData {
    std::string GearId;
    std::vector<int> UsageCount;
    std::vector<float> UsageInSeconds;
    /// 1 for a point that was won.
    std::vector<int> Score;
};
RECORD(ActiveGearStatsData, (GearId, "gear_id"), (UsageCount, "usage_count"), (UsageInSeconds, "usage_in_seconds"),
       (Score, "score"))

}

#pragma once

#include <cstdint>
#include <optional>

#include "engine/data/Record.h"
#include "game/core/time/TimeUtility.h"

namespace launchpad {

/// How far up the ladder of rewarded ads the player is.
struct AdsLadderStatusForUser {
    /// Of the current cycle, by the server's clock.
    std::optional<int64_t> endTime;
    int32_t Level = 0;
    bool claimedAllLevels = false;

    int32_t CurrentLevel() const {
        return claimedAllLevels || (endTime && *endTime < TimeUtility::GetServerTime()) ? 0 : Level;
    }
};
RECORD(AdsLadderStatusForUser, endTime, (Level, "currentLevel"), claimedAllLevels)

}

#pragma once

#include "game/gameContent/data/EntryFee.h"
#include "game/gameContent/data/TournamentReward.h"

namespace gameContent {

/// What each of some ranks wins; both ends are included.
struct RangedReward {
    int64_t serialVersionUID = 0;
    int32_t minRank = 0, maxRank = 0;
    std::optional<tournament::TournamentReward> realReward;
    std::vector<VirtualEntryFee> virtualRewards;
};
RECORD(RangedReward, serialVersionUID, minRank, maxRank, realReward, virtualRewards)

}

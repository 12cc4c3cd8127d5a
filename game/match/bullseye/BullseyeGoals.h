#pragma once

#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/core/data/RewardsList.h"

namespace match {

/// A score to reach, and what it brings.
struct BullseyeGoal {
    int parameter = 0;
    std::vector<gameContent::RewardsList> rewardsList;
};

/// The season challenge of the event that is being played.
class BullseyeGoals {
public:
    /// The event's id; answered by the battle flow.
    static inline engine::Global<engine::Query<int>> CurrentEvent;
    /// The levels of the season challenge for the event with this id; answered by the challenges.
    static inline engine::Global<engine::Query<std::vector<BullseyeGoal>, std::string>> LevelsOfEvent;

    /// The lowest first; none without a challenge.
    static std::vector<BullseyeGoal> Current();
};

}

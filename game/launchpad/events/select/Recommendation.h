#pragma once

#include "game/gameContent/EventList.h"

namespace launchpad {

/// What suits the player best: the mission, which leads him on; else a free try that is lost when it isn't used; else
/// the first event. Only one that he can enter right now; null when there is none.
std::shared_ptr<gameContent::BattleEvent> RecommendedOf(const gameContent::EventList& events);

}

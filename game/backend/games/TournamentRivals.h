#pragma once

#include "game/backend/games/Players.h"
#include "game/backend/games/RivalPlan.h"
#include "game/backend/games/TournamentGroup.h"

namespace backend {

/// The simulated players of a group as they stand at this second, in the places that so many people have left. They are
/// stored nowhere: the same group and time give the same rivals, also after a restart.
std::vector<Entrant> TournamentRivals(const TournamentGroup& group, size_t people, const BattleEvent& event,
                                      const RivalPlan& plan, const Players& players, int64_t now);

}

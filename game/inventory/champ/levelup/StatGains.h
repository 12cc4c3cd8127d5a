#pragma once

#include "game/Namespaces.h"
#include "game/core/data/RewardsList.h"

namespace character {

/// What the next grade adds to the champ's strengths, one reward for each that rises. The ability engine must hold him
/// on the player's side, and his next grade on the other: any row of stats that is filled replaces them.
gameContent::Costs StatGains();

}

#pragma once

#include "engine/routine/Routine.h"
#include "game/Namespaces.h"

namespace launchpad {

/// The player searches an opponent, plays, or looks at the result. A screen that came over it would lead back to an
/// empty court.
bool IsAwayForMatch();
/// Until he is in the lobby again, and stands where he has chosen his match.
Routine UntilBackFromMatch();

}

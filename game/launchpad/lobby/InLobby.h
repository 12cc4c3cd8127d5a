#pragma once

#include "engine/routine/Routine.h"
#include "game/Namespaces.h"

namespace launchpad {

/// The player stands in the lobby or on a screen above it: he has signed in, and neither searches an opponent, plays,
/// nor looks at a result. Elsewhere a screen would cover what he can't do without. His champs are there, too.
bool IsInLobby();
/// They come only while their stage is in sight, and until they are there no button of the footer works.
bool AreChampsOnTheirWay();
/// Until he is there, and the screens are back from which he has chosen his match.
Routine UntilInLobby();

}

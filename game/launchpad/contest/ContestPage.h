#pragma once

#include "game/ui/lobby/LobbyPage.h"

namespace launchpad {

/// The bands of contests, below the way to the arena.
void FillContestPage(LobbyPage& page);

}

#pragma once

#include "game/launchpad/arena/ArenaFlowCordinator.h"
#include "game/ui/lobby/LobbyPage.h"

namespace launchpad {

/// Answers the contest page's arena button, the locks that ask for arena wins, and the pushes.
void RegisterArena();

/// Puts the arena on a page of the lobby, closed. While it is open it stands in the place of the page's body.
Ref<ArenaFlowCordinator> MakeArena(LobbyPage& page);

}

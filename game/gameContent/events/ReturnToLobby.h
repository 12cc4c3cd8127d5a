#pragma once

namespace launchpad {

/// Leaves all other panels for the lobby: going back doesn't lead to them.
void ReturnToLobby();

}

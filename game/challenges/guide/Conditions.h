#pragma once

#include "game/Namespaces.h"

namespace fue {

// What several steps ask before they show.

/// The lobby has the player's champs, and what is known of all gear.
bool IsLobbyReady();
/// Both levels are known, and the player's is too low for the season's quests.
bool IsBelowSeasonLevel();
/// Its rewards can still be collected, but nothing counts for it any more.
bool IsSeasonOver();

}

#pragma once

#include "game/Namespaces.h"

namespace fue {

// What several steps ask before they show.

/// The lobby has the player's champs, and what is known of all gear.
bool IsLobbyReady();
/// Both levels are known, and the player's is too low for the season's quests.
bool IsBelowSeasonLevel();

}

#pragma once

#include "game/Game.h"

namespace battle {

/// Makes the template of the game's matchmaking screen known.
void RegisterMatchMaking();

}

#pragma once

#include "game/gameContent/EventList.h"

namespace gameContent {

/// Until one of these events is held again, and the server has told that the player has all his entries once more.
Routine UntilNewEntries(EventList events);

}

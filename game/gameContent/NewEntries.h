#pragma once

#include "game/gameContent/EventList.h"

namespace gameContent {

/// Until one of these events is held again. The player then has all his entries once more, which the server tells.
Routine UntilNewEntries(EventList events);

}

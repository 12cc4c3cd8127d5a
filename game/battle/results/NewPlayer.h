#pragma once

#include "game/Namespaces.h"

namespace launchpad {

/// After a match a new player goes home, until his guide has shown him the quests there. Where there is no such step,
/// one who has found the event selection by himself returns to it like everybody else.
bool IsNewPlayerWantedAtHome();

}

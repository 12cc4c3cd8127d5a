#pragma once

#include "game/gameContent/bi/LaunchpadBi.h"

namespace launchpad {

/// What the player does on the arena's map. Without a battle event its parameters are left out.
class ArenaOpenEvent : public LaunchpadBi {
public:
    ArenaOpenEvent(const Text& action, const Text& eventType, const Text& eventScene,
                   gameContent::BattleEvent* battleEvent);
};

class ArenaClickEvent : public LaunchpadBi {
public:
    ArenaClickEvent(int32_t eventStartTime, int32_t eventEndTime);
};

}

#pragma once

#include "game/bi/BiTables.h"
#include "game/gameContent/EventList.h"

namespace launchpad::EventFacts {

// What several of the lobby's analytics events say of the event that they are about.

/// Start, end and the priority of its first placement.
IntParams ScheduleAndPriority(const gameContent::BattleEvent& event);
/// -1 while it is open.
int32_t UnlockLevelIfLocked(gameContent::BattleEvent& event);
bool HasGenesisLock(gameContent::BattleEvent& event);

// And of the build.

int32_t QaFlag();
std::string AppName();

}

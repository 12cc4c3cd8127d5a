#pragma once

#include "game/gameContent/EventList.h"
#include "game/gameContent/data/GameModes.h"

namespace launchpad {

/// The mode of the event's first placement. One-on-one without a placement, and for one that names no mode, which is
/// logged once.
gameContent::EventSelectModeType ModeOf(const gameContent::BattleEvent& event);
/// Whose picture stands for the event.
gameContent::EventSelectModeType IconModeOf(const gameContent::BattleEvent& event);
/// Whether its matches are played in battle mode, whatever its placement.
bool IsRacketBattle(const gameContent::BattleEvent& event);

}

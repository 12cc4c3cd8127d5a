#pragma once

#include "game/bi/BiTables.h"

namespace gameContent {
struct BattleEvent;
}

namespace battle {

// Slots that battles and tournaments fill alike.

/// Id, name, kind and currencies.
StrParams EventTexts(const gameContent::BattleEvent& event);
/// Whether it costs and brings real or virtual money.
IntParams MoneyFlags(const gameContent::BattleEvent& event);
/// Start and end of the first repetition.
IntParams ScheduleTimes(const gameContent::BattleEvent& event);

}

#pragma once

#include <optional>

#include "game/character/ItemList.h"

namespace gameContent {

/// What the locks of events ask about a player, for as long as they are checked.
struct EventCandidate {
    /// None before it is known.
    std::optional<int> level;
    /// All that he has.
    const character::Items &champs, &gear;
    /// The one that he plays with; null when he has none.
    const character::Item& champ;
};

}

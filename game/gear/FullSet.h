#pragma once

#include <optional>

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace gear {

/// What a slot counts whose gear the player's collection lacks.
enum class UnknownGear { EndsSet, HasNoSet };

/// The last piece of the set when all slots of the champ hold gear, and all of it is of one set; none otherwise. Gear
/// without a set does no harm before the first piece that has one. The piece may be null where unknown gear counts.
std::optional<character::Item> FullSet(const character::CharacterModelInfoData& champ,
                                       UnknownGear unknown = UnknownGear::EndsSet);

}

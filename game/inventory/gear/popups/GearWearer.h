#pragma once

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace inventory {

/// Who wears a piece of gear, as seen from the champ on display, who may be null.
enum class GearWearer { Nobody, ShownChamp, OtherChamp };
GearWearer WearerOf(const character::Item& gear, const character::Item& champ);

}

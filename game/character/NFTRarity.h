#pragma once

#include "engine/data/Enum.h"

namespace character {

/// Rarities as records name them.
ENUM(NFTRarity, NONE, COMMON, UNCOMMON, RARE, EPIC, LEGENDARY)

/// Rarities as champ cards name them.
ENUM(CharacterRarity, None, Locked, Common, Uncommon, Rare, Epic, Legendary)

}

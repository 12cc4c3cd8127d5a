/*
 * Lists the loot boxes: three metals, plain and for four families, after None.
 */
#pragma once

#include "engine/data/Enum.h"

namespace rewards {

ENUM(LootBoxType, None, Bronze, Silver, Gold, Gear_Bronze, Gear_Silver, Gear_Gold, Champ_Bronze, Champ_Silver,
     Champ_Gold, Stickers_Bronze, Stickers_Silver, Stickers_Gold, Mystery_Bronze, Mystery_Silver, Mystery_Gold)

}

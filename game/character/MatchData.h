#pragma once

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

/// Puts the champ in use into the signed-in user's record, which tells others of him. Nothing without a champ.
void WriteMatchData(const Item& champ);

}

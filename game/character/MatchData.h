#pragma once

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace authentication {
struct LeanUser;
}

namespace character {

// The champ in use, as a player's record tells others of him.

/// Into the signed-in user's record. Nothing without a champ.
void WriteMatchData(const Item& champ);
/// The champ that the player shows to others; none when there is none or it can't be read. A record without game data
/// becomes the signed-in user's.
Item GetCharacterModelData(authentication::LeanUser& player);

}

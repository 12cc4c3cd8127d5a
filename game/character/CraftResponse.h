#pragma once

#include <string>
#include <vector>

#include "game/character/CharacterModelInfoData.h"
#include "game/character/ItemList.h"

namespace character {

/// The answer to recruiting a champ.
struct CraftResponse {
    /// The new champ.
    Item craftedNft;
    /// The champ that recruited it, with its places for recruits as they are now.
    Item currentNft;
    std::vector<std::string> usedMintPassIds;
};
RECORD(CraftResponse, craftedNft, currentNft, usedMintPassIds)

}

#pragma once

#include <vector>

#include "game/authentication/MicroGearModel.h"

namespace character {

/// A champ and its gear as other players of a match get to know them.
struct CharacterMicroData {
    engine::Text characterId;
    engine::Text characterType;
    engine::Text playStyle;
    std::vector<MicroGearModel> gears;
    engine::Text rarity;
};
RECORD(CharacterMicroData, characterId, characterType, playStyle, gears, rarity)

}

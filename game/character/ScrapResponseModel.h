#pragma once

#include "game/character/CharacterModelInfoData.h"
#include "game/character/ItemList.h"
#include "game/core/data/RewardsList.h"

namespace character {

/// What is left of a scrapped champ or gear item.
struct ScrapResponseModel {
    Item champ;
    Items gears;
    std::vector<gameContent::RewardsList> rewards;
};
RECORD(ScrapResponseModel, champ, gears, rewards)

}

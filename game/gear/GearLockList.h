#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace gear {

/// The champ's gear slots that open at its grade, or at the one after it.
std::vector<std::string> GetGearLockList(const character::CharacterModelInfoData& champ, bool beforeUpgrade);

}

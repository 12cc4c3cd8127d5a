#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace gear {

struct GearModelInfoData;

/// One of the abilities that screens show of a gear item.
struct ShownAbility {
    std::string id;
    /// In the item's full list.
    size_t position = 0;
};

/// The first two that are always on.
std::vector<ShownAbility> ShownAbilities(const character::CharacterModelInfoData& gear);
std::vector<ShownAbility> ShownAbilities(const GearModelInfoData& gear);

/// Of an owned gear item, now or one grade higher; 0 without a template.
int AbilityLevel(const character::CharacterModelInfoData& gear, const std::string& abilityId, bool isUpgrade = false);

}

/*
 * Picks the abilities that screens show of a gear item and finds their level. Owned items and
 * templates go through the same selection, which keeps the order of the item's list.
 */
#include "game/gear/ShownAbilities.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilityManager.h"

namespace gear {

namespace {

constexpr size_t MostShown = 2;

// The id is passed as a member pointer because the two ability types name it differently.
template <class Ability, class Id>
std::vector<ShownAbility> AlwaysOn(const std::vector<Ability>& abilities, Id Ability::* id) {
    std::vector<ShownAbility> shown;
    // If only the first of four abilities has a condition, the positions are 1 and 2.
    for (size_t i = 0; i < abilities.size() && shown.size() < MostShown; ++i)
        if (abilities[i].Condition == "None") shown.push_back({abilities[i].*id, i});
    return shown;
}

}

std::vector<ShownAbility> ShownAbilities(const character::CharacterModelInfoData& gear) {
    return AlwaysOn(gear.GearAbilities, &character::GearAbility::Gear_Ability_Id);
}

std::vector<ShownAbility> ShownAbilities(const GearModelInfoData& gear) {
    return AlwaysOn(gear.Abilities, &Ability::GearAbilityId);
}

int AbilityLevel(const character::CharacterModelInfoData& gear, const std::string& abilityId, bool isUpgrade) {
    // Without rarity-based data the level depends on the item alone, and abilityId isn't used.
    if (!GearAbilityManager::UseRarityBasedGdmData()) return GearAbilityManager::GetAbilityLevel(gear, isUpgrade);
    auto kind = gear.GearModelInfo();
    auto engine = *GearAbilityManager::Instance;
    return kind && engine ? engine->GetAbilityModWithLevel(*kind, abilityId, &gear, isUpgrade) : 0;
}

}

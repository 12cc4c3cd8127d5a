/*
 * Answers from the ability table in the built-in settings: one shared icon for everything, and a
 * name by stat.
 */
#include "game/character/GearAbilityIconMap.h"

#include <algorithm>

#include "game/core/content/BuiltIn.h"

namespace character {

const std::shared_ptr<GearAbilityIconMap>& GearAbilityIconMap::Shared() {
    return BuiltIn::Shared<GearAbilityIconMap>("settings/gear_abilities");
}

std::shared_ptr<Sprite> GearAbilityIconMap::GetIcon(const std::string&) const {
    if (!abilityMap.empty()) return abilityMap.front().sprite;
    CustomLogger::LogError("Ability Icon Map is missing!");
    return nullptr;
}

Text GearAbilityIconMap::GetDisplayName(gear::StatModifiers statMod) const {
    // The first entry for a stat wins; a later one with the same stat is not reached.
    auto entry = std::ranges::find(abilityMap, statMod, &GearRewardData::statMod);
    return entry != abilityMap.end() ? Text(entry->displayName) : Text();
}

}

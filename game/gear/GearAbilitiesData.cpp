/*
 * Classifies gear abilities by target and by whether they can be activated; an unknown id answers
 * no to each question.
 */
#include "game/gear/GearAbilitiesData.h"

namespace gear {

bool GearAbilitiesData::IsCurse(const std::string& id) const {
    auto ability = GetDataWithKey(id);
    return ability && ContainsIgnoreCase(ability->Target, "OPPONENT");
}

bool GearAbilitiesData::IsBuff(const std::string& id) const {
    auto ability = GetDataWithKey(id);
    return ability && ContainsIgnoreCase(ability->Target, "PLAYER");
}

bool GearAbilitiesData::IsActiveAbility(const std::string& id) const {
    auto ability = GetDataWithKey(id);
    if (!ability) return false;
    // A type that is set and isn't constant settles it. Otherwise the name or a cooldown table can
    // still make the ability active.
    if (!ability->Type.IsNone() && !ContainsIgnoreCase(ability->Type, "CONSTANT")) return true;
    return ContainsIgnoreCase(ability->Metadata.Name, "bonus") || !ability->CooldownByGrade.empty();
}

}

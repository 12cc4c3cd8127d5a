/*
 * Works out an activated ability's duration and charge factor from its grade table and stat
 * modifiers.
 */
#include "game/gear/GearAbilities.h"

#include <algorithm>
#include <cmath>

namespace gear {

float GearAbilities::GetDuration(int grade) const {
    if (DurationByGrade.empty()) return 0;
    float duration = DurationByGrade[size_t(std::clamp(grade, 0, int(DurationByGrade.size()) - 1))];
    double factor = StatMods.GetStatFromList(StatModifiers::AddDuration);
    // A factor of 0 leaves the duration as it is; 1.5 on 5 seconds gives 7.5, rounded to 8.
    return factor == 0 ? duration : float(std::nearbyint(factor * duration));
}

float GearAbilities::GetAmmoModifier() const {
    auto factor = float(StatMods.GetStatFromList(StatModifiers::AddCharges));
    return factor == 0 ? 1 : factor;
}

}

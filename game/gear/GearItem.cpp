/*
 * Builds sample gear for tests and turns an ability's two parallel lists into its stat map.
 */
#include "game/gear/GearItem.h"

#include "engine/app/Random.h"

namespace gear {

GearItem GearItem::CreateTestGearItem(GearSlot slot, bool isPlayer) {
    GearItem item;
    item.iD = "testGear_" + EnumName(slot);
    item.gearSlot = slot;
    item.abilities = {
        {fmt::format("Test_GearAbility{}", Chance().Range(1, 5)), AbilityCondition::GRADE_1, 0.2f},
    };
    item.grade = 1;
    item.gradeStep = 0.25f;
    item.description = item.iD + (isPlayer ? "_PLAYER" : "_OPPONENT");
    return item;
}

void GearAbilityInstance::BuildStatModDict() {
    // Empty or unequal lists leave statMods as it was, since the loop below indexes both lists by
    // one counter.
    if (statMod_Categories.empty() || statMod_Categories.size() != statMod_Values.size()) {
        CustomLogger::Log("statMod Dictionary not initialized for " + ID +
                          ". Please make sure statMod_Categories and Values are populated equally!");
        return;
    }
    statMods.clear();
    // A stat listed twice keeps its last value.
    for (size_t i = 0; i < statMod_Values.size(); ++i) statMods[statMod_Categories[i]] = statMod_Values[i];
}

}

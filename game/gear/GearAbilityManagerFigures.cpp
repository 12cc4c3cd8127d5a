// What screens show of a gear item's abilities.

#include <cmath>

#include "game/character/CharacterModelInfoData.h"
#include "game/character/NFTRarity.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"

namespace gear {
namespace {

// Grade 0 gives Grade1Level and grade 4 gives Grade5Level, with each grade a quarter of the way
// between. With levels 1 and 9, grade 2 gives 1 + 8 * 0.5 = 5.
int LevelAtGrade(const GearModelInfoData& gear, int grade) {
    return RoundToInt(Lerp(float(gear.Grade1Level), float(gear.Grade5Level), float(grade) * 0.25f));
}

std::string SideText(const GearStatModHolders& gears, const char* name) {
    if (gears.IsEmpty()) return fmt::format("{} has no Gear equipped. \r\n", name);
    std::string text;
    for (const auto& [gear, holders] : gears) {
        text += gear->Name + ":\r\n";
        for (const auto& holder : holders) {
            text += holder.ability->Metadata.Name + ":\r\n";
            // Effects on the opponent print with the value's own sign alone; the others get a plus
            // in front.
            const char* sign = holder.ability->Target == "OPPONENT" ? "" : "+";
            for (auto [stat, value] : holder.statsAffected)
                if (stat != StatModifiers::AddCharges && stat != StatModifiers::AddDuration)
                    text += Fill("{0}: {1}{2}\r\n", EnumName(stat), sign, value);
        }
        text += "\r\n";
    }
    return text;
}

}

bool GearAbilityManager::UseRarityBasedGdmData() {
    return GameServices::RemoteConfig().GetBool("use_rarity_based_gdm_data", true);
}

OrderedMap<std::string, float> GearAbilityManager::GetAbilityModsOfGear(const GearModelInfoData& gear,
                                                                        const Record* record, bool isUpgrade) const {
    // The record's grade wins; without a record, the grade last written to the template counts.
    // The bool adds 1, so an upgrade preview uses the next grade.
    int grade = (record ? record->grade : gear.Grade) + isUpgrade;
    // Grade and tuning multiply: GradeStep 0.25 at grade 2 with TuningMod 0 gives 1.5, so a
    // magnitude of 0.2 becomes 0.3. With the setting off, magnitudes stay as they are.
    double step = UseRarityBasedGdmData() ? (gear.GradeStep * float(grade) + 1) * (gear.TuningMod + 1) : 1;
    OrderedMap<std::string, float> mods;
    // Abilities that share an id add up, and one whose condition fails adds nothing.
    for (const Ability& ability : gear.Abilities) {
        auto value = float(step * ability.Magnitude);
        if (ability.Condition == "None" || ApplySetBonus(ability, true, true, gear.SetId) ||
            ApplyStyleBonus(gear, true))
            mods[ability.GearAbilityId] += value;
    }
    return mods;
}

float GearAbilityManager::GetAbilityModInPercentage(const GearModelInfoData& gear, const std::string& abilityId,
                                                    const Record* record, bool isUpgrade) const {
    float mod = GetAbilityModsOfGear(gear, record, isUpgrade).Get(abilityId);
    return Decimal::From(mod * 100).Round(2).ToFloat();
}

int GearAbilityManager::GetAbilityModWithLevel(const GearModelInfoData& gear, const std::string& abilityId,
                                               const Record* record, bool isUpgrade) const {
    // A level of 0 counts as not set and falls through to the calculation from the percentage.
    if (!UseRarityBasedGdmData())
        if (int level = LevelAtGrade(gear, gear.Grade + isUpgrade)) return level;
    float percentage = GetAbilityModInPercentage(gear, abilityId, record, isUpgrade);
    // Passing false fixes the divisor at 0.03 whatever the rarity: 25 percent gives 0.25 / 0.03 =
    // 8.33, rounded up to level 9.
    return int(std::ceil(percentage / 100 / GetRarityMultiplier(gear.Rarity, false)));
}

float GearAbilityManager::GetRarityMultiplier(const std::string& rarity, bool useRarity) {
    if (!useRarity) return 0.03f;
    auto known = ParseEnum<character::NFTRarity>(rarity);
    // Known rarities count down from 11 by their enum value, so value 1 gives 10; an unknown name
    // or NONE gives a neutral 1.
    return !known || known == character::NFTRarity::NONE ? 1 : 11 - float(*known);
}

int GearAbilityManager::GetAbilityLevel(const Record& record, bool isUpgrade) {
    auto gear = record.GearModelInfo();
    return gear ? LevelAtGrade(*gear, record.grade + isUpgrade) : 0;
}

std::string GearAbilityManager::GetAllStatModsDebug(bool isPlayer) const {
    return "EQUIPPED GEAR \r\n" + SideText(isPlayer ? PlayerActivatedStatMods : OpponentActivatedStatMods, "Player") +
           "\r\nStats from OPPONENT GEAR\r\n" + SideText(OpponentActivatedStatMods, "Opponent") + "\r\n";
}

}

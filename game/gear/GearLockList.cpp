/*
 * Lists the champ's gear slots whose configured grade equals one target grade. The settings are
 * narrowed by play style first, then by slot and rarity for each of the champ's slots.
 */
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearSubType.h"

namespace core {

// The setting holds the grade for each play style, slot and rarity, all in lower case.
std::vector<std::string> GameConfigManager::GetGearLockList(const character::CharacterModelInfoData& champ,
                                                            bool beforeUpgrade) {
    std::vector<std::string> opening;
    auto config = champ.CharacterConfig();
    if (!config) return opening;
    Json grades;
    Guarded(RemoteConfig::GEAR_SLOT_LOCK,
            [&] { grades = GameServices::RemoteConfig().GetData<Json>(RemoteConfig::GEAR_SLOT_LOCK); });
    const Json& slots = grades[ToLower(champ.GetNftPlayStyle())];
    const std::string rarity = ToLower(config->GetNFTRarity());
    // At grade 2 this looks for 2 before the upgrade and for 3 otherwise.
    const int grade = champ.GetCurrentGrade(false) + (beforeUpgrade ? 0 : 1);
    for (const character::GearSlots& slot : champ.gearSlots) {
        auto type = ParseEnum<gear::GearSubType>(slot.gearSubType);
        // Equality, not at least: slots that opened at an earlier grade stay out, as do names that
        // are no GearSubType.
        if (type && slots[ToLower(EnumName(*type))][rarity].AsInt() == grade) opening.push_back(slot.gearSubType);
    }
    return opening;
}

}

/*
 * Turns the rarity of a champ or a gear template into a number through one shared conversion from
 * text, with COMMON filled in beforehand where the metadata or the rarity is missing.
 */
#include "game/character/CharacterModelUtility.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/NFTRarity.h"

namespace character {

std::string CharacterModelUtility::GetRarityAsString(const CharacterModelInfoData& record) {
    auto config = record.CharacterConfig();
    return config && !config->rarity.IsEmpty() ? config->rarity.Str() : "COMMON";
}

int CharacterModelUtility::GetRarityAsInt(const CharacterModelInfoData& record) {
    return GetRarityAsInt(GetRarityAsString(record));
}

int CharacterModelUtility::GetRarityAsInt(gear::GearModelInfoData& gear) {
    if (gear.Rarity.empty()) gear.Rarity = "COMMON";
    return GetRarityAsInt(gear.Rarity);
}

int CharacterModelUtility::GetRarityAsInt(const std::string& rarity) {
    if (rarity.empty()) return 0;
    // Text that doesn't parse becomes NONE; subtracting one shifts the enum to a scale where
    // common is 0.
    return int(ParseEnum<NFTRarity>(rarity).value_or(NFTRarity::NONE)) - 1;
}

}

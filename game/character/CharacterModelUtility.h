#pragma once

#include <string>

namespace gear {
struct GearModelInfoData;
}

namespace character {

struct CharacterModelInfoData;

/// Rarities of items. As a number, common is 0 and legendary 4; a text that is no rarity is -1, an empty one common.
class CharacterModelUtility {
public:
    static std::string GetRarityAsString(const CharacterModelInfoData& record);
    static int GetRarityAsInt(const CharacterModelInfoData& record);
    /// Stores "COMMON" when the template has none.
    static int GetRarityAsInt(gear::GearModelInfoData& gear);
    static int GetRarityAsInt(const std::string& rarity);
};

}

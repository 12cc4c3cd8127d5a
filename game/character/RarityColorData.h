#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"
#include "engine/render/Sprite.h"
#include "game/character/NFTRarity.h"

namespace character {

/// How champs of one rarity look on cards.
struct CharacterRarityColor {
    CharacterRarity rarity = CharacterRarity::Locked;
    engine::Color bgColor{0, 0, 0, 1};
    std::shared_ptr<engine::Sprite> bgImage;
    engine::Color textColor;
};

/// How gear of one rarity looks on cards.
struct GearRarityColor {
    NFTRarity rarity = NFTRarity::NONE;
    engine::Color bgColor{0, 0, 0, 1};
    std::shared_ptr<engine::Sprite> gearIconImage;
    std::shared_ptr<engine::Sprite> bgImage;
    engine::Color textColor;
};

/// The app's own colours unless a scene sets others. Rarities are found in any case; null when there is none.
struct CharacterRarityColorData {
    CharacterRarityColorData();
    std::vector<CharacterRarityColor> rarityColors;
    const CharacterRarityColor* GetRarityColor(std::string_view rarity) const&;
    const CharacterRarityColor* GetRarityColor(std::string_view rarity) && = delete;
};

struct GearRarityColorData {
    GearRarityColorData();
    std::vector<GearRarityColor> rarityColors;
    const GearRarityColor* GetRarityColor(std::string_view rarity) const&;
    const GearRarityColor* GetRarityColor(std::string_view rarity) && = delete;
};

}

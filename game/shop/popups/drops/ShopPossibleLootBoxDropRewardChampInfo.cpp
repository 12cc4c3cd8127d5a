/*
 * Fills a row from the rarity alone: it gives the name and the colour of the ground, while the
 * picture is set once in `Fill`.
 */
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardChampInfo.h"

#include "game/character/RarityColorData.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Style.h"

namespace shop {

void ShopPossibleLootBoxDropRewardChampInfo::Fill(SceneObject& row) {
    ShopPossibleLootBoxDropRewardInfoBase::Fill(row);
    imageToLoad->sprite = NamedPicture("champs");
}

// Never returns an empty text, which `NameOf` relies on: `substr(1)` throws on an empty string.
// "COMMON" becomes "Common" there.
std::string ShopPossibleLootBoxDropRewardChampInfo::RarityOf(const LootBoxDropsInfo& drop) {
    const Text& rarity = drop.Reward.Trait.value;
    return rarity.IsEmpty() ? "COMMON" : rarity.Str();
}

std::string ShopPossibleLootBoxDropRewardChampInfo::NameOf(const LootBoxDropsInfo& drop) const {
    std::string rarity = RarityOf(drop);
    return ToUpper(rarity.substr(0, 1)) + ToLower(rarity.substr(1));
}

void ShopPossibleLootBoxDropRewardChampInfo::LoadImage(const LootBoxDropsInfo& drop) {
    const character::CharacterRarityColorData colors;
    if (auto look = colors.GetRarityColor(RarityOf(drop))) SetColor(pictureGround, look->bgColor);
}

}

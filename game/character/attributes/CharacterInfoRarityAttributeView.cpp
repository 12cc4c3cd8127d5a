/*
 * Shows a rarity as text in that rarity's colours. Both ways in paint first, which stores bgColor,
 * and then write the text, which puts bgColor on the ground; in the other order the ground would
 * lag one item behind.
 */
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"

#include "game/character/CharacterDisplayConfig.h"
#include "game/gear/GearModelInfoData.h"
#include "game/ui/OptionalParts.h"

namespace character {

template <class Colors>
void CharacterInfoRarityAttributeView::Paint(const Colors* colors) {
    // An unknown rarity keeps the colours of the item before.
    if (!colors) return;
    bgColor = colors->bgColor;
    SetColor(attributeValue, colors->textColor);
    SetSprite(cardBg, colors->bgImage);
}

void CharacterInfoRarityAttributeView::SetAttributeData(const Config& config) {
    if (!config) return;
    std::string rarity = config->rarity.IsEmpty() ? "COMMON" : config->rarity.Str();
    Paint(colorRarityMap.GetRarityColor(rarity));
    // With Short, "EPIC" becomes "E"; the colours are still found by the full name.
    ShowRarity(displayType == CharacterRarityDisplayType::Short ? rarity.substr(0, 1) : rarity);
}

void CharacterInfoRarityAttributeView::SetGearAttributeData(const gear::GearModelInfoData& gear) {
    if (gearRarityMap)
        Paint(gearRarityMap->GetRarityColor(gear.Rarity));
    else
        Paint(colorRarityMap.GetRarityColor(gear.Rarity));
    ShowRarity(gear.Rarity);
}

void CharacterInfoRarityAttributeView::ShowRarity(std::string text) {
    SetAttributeText(std::move(text));
    // Hides the text and its ground but leaves cardBg to show the rarity. Clearing hideTextBox
    // later doesn't bring them back here.
    if (!hideTextBox) return;
    SetVisible(attributeValue, false);
    SetVisible(attributeBG, false);
}

}

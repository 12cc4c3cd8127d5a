#pragma once

#include <optional>

#include "game/character/RarityColorData.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

ENUM(CharacterRarityDisplayType, Long, Short)

/// The rarity of a champ or gear item, in its colours.
class CharacterInfoRarityAttributeView : public CharacterInfoAttributeView {
public:
    /// `Short`: a champ's rarity by its first letter.
    CharacterRarityDisplayType displayType = CharacterRarityDisplayType::Long;
    CharacterRarityColorData colorRarityMap;
    /// Without one, gear has the colours of champs.
    std::optional<GearRarityColorData> gearRarityMap;
    /// May be absent.
    Ref<Image> cardBg;
    bool hideTextBox = false;

    CharacterInfoRarityAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::Rarity) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Config& config) override;
    void SetGearAttributeData(const gear::GearModelInfoData& gear) override;

private:
    template <class Colors>
    void Paint(const Colors* colors);
    void ShowRarity(std::string text);
};

}

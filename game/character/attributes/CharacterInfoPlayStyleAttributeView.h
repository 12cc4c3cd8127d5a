/*
 * Declares the row for play styles and the list that pairs each style with its picture.
 */
#pragma once

#include <vector>

#include "game/character/CharacterPlayStyle.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

struct CharacterPlayStyleIcon {
    CharacterPlayStyle playStyle{};
    std::shared_ptr<Sprite> icon;
};

/// The play style of a champ or gear item, with its icon.
class CharacterInfoPlayStyleAttributeView : public CharacterInfoAttributeView {
public:
    // Filled with the row's own icons as it is made; a changed list shows from the next SetIcon
    // on.
    std::vector<CharacterPlayStyleIcon> playStyleIcons = OwnIcons();

    CharacterInfoPlayStyleAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::PlayStyle) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Config& config) override;
    void SetGearAttributeData(const gear::GearModelInfoData& gear) override;
    // Leaves the text alone, and does nothing on a row without an icon.
    void SetIcon(std::string_view playStyle);

private:
    static std::vector<CharacterPlayStyleIcon> OwnIcons();
};

}

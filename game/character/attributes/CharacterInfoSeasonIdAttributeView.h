#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

ENUM(SeasonIdDisplayType, FullName, ShortName)

/// The season of a gear item, if it has one.
class CharacterInfoSeasonIdAttributeView : public CharacterInfoAttributeView {
public:
    SeasonIdDisplayType displayType = SeasonIdDisplayType::ShortName;

    CharacterInfoSeasonIdAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::SeasonId) {}

    void SetGearAttributeData(const gear::GearModelInfoData& gear) override;
};

}

/*
 * A row of text for a champ's tier, filled from his record.
 */
#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// "TIER: 3", within the champ's grade.
class CharacterInfoTierAttributeView : public CharacterInfoAttributeView {
public:
    CharacterInfoTierAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::Tier) {}

    using CharacterInfoAttributeView::SetAttributeData;
    // The using above keeps the base's other overloads callable, which this one would otherwise
    // hide.
    void SetAttributeData(const Record& record) override;
};

}

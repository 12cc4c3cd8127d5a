/*
 * Declares a row that has the attribute type Name, like the champ's name, but is filled from the
 * record's type.
 */
#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// What a recruit pass recruits.
class CharacterInfoPassNameAttributeView : public CharacterInfoAttributeView {
public:
    CharacterInfoPassNameAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::Name) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Record& record) override;
};

}

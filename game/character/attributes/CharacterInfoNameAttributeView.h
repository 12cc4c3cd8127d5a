/*
 * Declares a row that takes its text from the display block.
 */
#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// The champ's name.
class CharacterInfoNameAttributeView : public CharacterInfoAttributeView {
public:
    // Read while the text is made, so set it before the data arrives.
    bool allCapsName = false;

    CharacterInfoNameAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::Name) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Config& config) override;
};

}

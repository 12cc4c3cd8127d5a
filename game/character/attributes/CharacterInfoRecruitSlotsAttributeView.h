/*
 * A row that writes a champ's recruit slots, with or without the label in front.
 */
#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// "RECRUITS: 1/4". Default champs have no such row.
class CharacterInfoRecruitSlotsAttributeView : public CharacterInfoAttributeView {
public:
    // Set it before the data: it is read only while the text is being written.
    bool onlyRecruitValueRequired = false;

    CharacterInfoRecruitSlotsAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::RecruitSlots) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Record& record) override;
};

}

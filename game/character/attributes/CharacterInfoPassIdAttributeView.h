/*
 * Overrides the overload for records, as the number stands in the record itself; the using line
 * keeps the one for display blocks callable.
 */
#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// "#77", the number of a recruit pass.
class CharacterInfoPassIdAttributeView : public CharacterInfoAttributeView {
public:
    CharacterInfoPassIdAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::PassId) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Record& record) override;
};

}

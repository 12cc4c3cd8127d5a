/*
 * Overrides the overload for display blocks; the using line keeps the one for records callable,
 * which hands the block on to it.
 */
#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// "#1234", the number of the item's token.
class CharacterInfoNftIdAttributeView : public CharacterInfoAttributeView {
public:
    CharacterInfoNftIdAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::NftId) {}

    using CharacterInfoAttributeView::SetAttributeData;
    void SetAttributeData(const Config& config) override;
};

}

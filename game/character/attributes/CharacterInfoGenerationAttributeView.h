#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"

namespace character {

/// "GEN 2". Default champs and passes have no such row.
class CharacterInfoGenerationAttributeView : public CharacterInfoAttributeView {
public:
    CharacterInfoGenerationAttributeView() : CharacterInfoAttributeView(CharacterAttributeTypes::Generation) {}

    void SetAttributeData(const Record& record) override;
    void SetAttributeData(const Config& config) override;
};

}

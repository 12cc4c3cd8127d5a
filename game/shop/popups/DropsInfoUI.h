/*
 * Fills the two labels of a row with a drop's name and rate, taken as ready text without any
 * formatting.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/shop/popups/DropRateDto.h"

namespace shop {

/// One drop rate in a list.
class DropsInfoUI : public Component {
public:
    Ref<Label> nameText, dropRateText;

    void Initialize(const DropRateDto& dropData) {
        nameText->text = dropData.Name;
        dropRateText->text = dropData.DropRate;
    }
};

}

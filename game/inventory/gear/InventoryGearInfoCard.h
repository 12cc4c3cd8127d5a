#pragma once

#include "game/inventory/gear/GearInfoCard.h"

namespace inventory {

/// A gear card of the inventory. One that can't open leads to its piece's details.
class InventoryGearInfoCard : public GearInfoCard {
public:
    void OnCardButtonClicked() override;
};

}

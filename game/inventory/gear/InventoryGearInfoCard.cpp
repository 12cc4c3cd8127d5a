/*
 * Lets the base card answer the tap first, then, if the card can't expand, reports the click and
 * shows the piece's popup.
 */
#include "game/inventory/gear/InventoryGearInfoCard.h"

#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/inventory/bi/GearBi.h"

namespace inventory {

void InventoryGearInfoCard::OnCardButtonClicked() {
    GearInfoCard::OnCardButtonClicked();
    if (expandable) return;
    GearBi(CharacterInventoryBi::InventoryView).SendGearCardClickBi(BiConstants::PRODUCT_CLICKED, *CharacterInfoData);
    ShowGearPopup();
}

}

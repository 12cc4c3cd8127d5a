/*
 * Adds the gear's facts after the base has stored the item, which `ShowGear` reads, and after it
 * has asked for the picture that `ShowGear` replaces.
 */
#include "game/shop/cards/ShopGearItem.h"

#include "game/shop/cards/GearFacts.h"

namespace shop {

void ShopGearItem::Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                              const Callback& infoClicked) {
    ShopItemBase::Initialize(itemData, showTimer, buyClicked, infoClicked);
    ShowGear(gearFacts);
}

}

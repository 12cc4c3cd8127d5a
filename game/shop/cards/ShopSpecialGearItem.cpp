/*
 * Fills the large card as `ShopSpecialItem` does, then adds the gear's facts, since `ShowGear`
 * comes after the rest.
 */
#include "game/shop/cards/ShopSpecialGearItem.h"

#include "game/shop/cards/GearFacts.h"

namespace shop {

void ShopSpecialGearItem::Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                                     const Callback& infoClicked) {
    ShopSpecialItem::Initialize(itemData, showTimer, buyClicked, infoClicked);
    ShowGear(gearFacts);
}

}

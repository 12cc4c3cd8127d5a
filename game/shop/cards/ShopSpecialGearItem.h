#pragma once

#include "game/shop/cards/ShopSpecialItem.h"

namespace shop {

class GearFacts;

/// The large card of a piece of gear.
class ShopSpecialGearItem : public ShopSpecialItem {
public:
    Ref<GearFacts> gearFacts;

    static void Fill(SceneObject& card);

    void Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                    const Callback& infoClicked) override;
};

}

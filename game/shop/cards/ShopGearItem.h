#pragma once

#include "game/shop/cards/ShopItemBase.h"

namespace shop {

class GearFacts;

/// The small card of a piece of gear.
class ShopGearItem : public ShopItemBase {
public:
    Ref<GearFacts> gearFacts;

    static void Fill(SceneObject& card);

    void Initialize(const Item& itemData, bool showTimer, const Callback& buyClicked,
                    const Callback& infoClicked) override;
};

}

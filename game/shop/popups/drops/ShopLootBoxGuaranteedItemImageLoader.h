#pragma once

#include "game/shop/cards/ShopItemImageLoader.h"

namespace shop {

/// Shows what a chest holds for certain: a kind of gear by its rarity, a pass, or a certain piece of gear. Of anything
/// else it shows the chest.
class ShopLootBoxGuaranteedItemImageLoader : public ShopItemImageLoader {
public:
    Ref<Image> background;

    void LoadImage(const Item& itemData, bool showSmallImage) override;

private:
    void ShowGear(const gameContent::Reward& reward);
};

}

#pragma once

#include "game/shop/cards/ShopItemBase.h"

namespace shop {

/// The small card, of which up to three stand in a row.
class ShopItem : public ShopItemBase {
public:
    static void Fill(SceneObject& card);
};

}

#pragma once

#include "game/shop/bi/ShopBiBase.h"

namespace shop {

/// The player looks at a tab of the shop.
class SeasonalShopBi : public ShopBiBase {
public:
    void SendSeasonalShopViewOpen(const std::string& tabName);
};

}

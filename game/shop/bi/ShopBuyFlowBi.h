#pragma once

#include "game/shop/bi/SeasonalShopBi.h"

namespace shop {

/// A click on the way to a purchase for the game's own currencies.
class ShopBuyFlowBi : public SeasonalShopBi {
public:
    void SendUserClick(const std::string& buttonName, const std::string& tabName, Item& item,
                       const std::string& requestId, bool infoBuy);
};

}

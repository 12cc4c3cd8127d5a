#pragma once

#include "game/shop/bi/ShopBiBase.h"

namespace shop {

/// A click on an item that the app store sells. The event has the store's local price.
class InAppShopBi : public ShopBiBase {
public:
    void SendUserClicks(const std::string& buttonName, const std::string& tabName, Item item,
                        const std::string& requestId, bool infoBuy);
};

}

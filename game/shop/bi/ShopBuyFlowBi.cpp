/*
 * Fills the shared click parameters and sends them in one call, with nothing to prepare before.
 */
#include "game/shop/bi/ShopBuyFlowBi.h"

namespace shop {

void ShopBuyFlowBi::SendUserClick(const std::string& buttonName, const std::string& tabName, Item& item,
                                  const std::string& requestId, bool infoBuy) {
    GetUserClickParams(buttonName, tabName, item, requestId, infoBuy);
    Send();
}

}

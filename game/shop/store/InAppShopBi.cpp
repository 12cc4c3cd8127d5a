/*
 * Sends the click event with the app store's local price in place of the item's own cost list;
 * without a store product the list stays as passed.
 */
#include "game/shop/store/InAppShopBi.h"

#include "game/shop/store/IAPHandler.h"

namespace shop {

void InAppShopBi::SendUserClicks(const std::string& buttonName, const std::string& tabName, Item item,
                                 const std::string& requestId, bool infoBuy) {
    if (auto product = IAPHandler::Instance()->GetProduct(item.StoreId()))
        item.InAppCostList = wallet_and_xp::CurrencyBalanceData{product->isoCurrencyCode, product->localizedPrice};
    GetUserClickParams(buttonName, tabName, item, requestId, infoBuy);
    Send();
}

}

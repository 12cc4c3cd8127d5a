/*
 * Sends the event for an opened tab, its name in lower case.
 */
#include "game/shop/bi/SeasonalShopBi.h"

namespace shop {

void SeasonalShopBi::SendSeasonalShopViewOpen(const std::string& tabName) {
    strParams = {{Str0, "view_open"}, {Str2, ToLower(tabName)}};
    Merge(GetCommonStringParams());
    Send();
}

}

#pragma once

#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// How often the player has bought one item.
struct ShopItemsPurchaseCount {
    int32_t ShopItemId = 0;
    /// By the number of the occurrence.
    OrderedMap<std::string, gameContent::ShopItemPurchaseMetadata> Metadata;
};
RECORD(ShopItemsPurchaseCount, (ShopItemId, "shopItemId"), (Metadata, "metadata"))

/// The server's push, with the counts of all items.
struct ShopItemsPurchaseCountLsResponse {
    Text UserId, AppId;
    std::vector<ShopItemsPurchaseCount> UserShopItemMetadata;
};
RECORD(ShopItemsPurchaseCountLsResponse, (UserId, "userId"), (AppId, "appId"),
       (UserShopItemMetadata, "userShopItemMetadata"))

}

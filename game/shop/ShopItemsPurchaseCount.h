#pragma once

#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// How often the player has bought one item. The server answers and pushes lists of these.
struct ShopItemsPurchaseCount {
    int32_t ShopItemId = 0;
    /// By the number of the occurrence.
    OrderedMap<std::string, gameContent::ShopItemPurchaseMetadata> Metadata;
};
RECORD(ShopItemsPurchaseCount, (ShopItemId, "shopItemId"), (Metadata, "metadata"))

}

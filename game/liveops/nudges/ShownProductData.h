#pragma once

#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace liveops {

/// An item that a nudge has offered. Times are seconds of the server's clock.
struct ShownProductData {
    std::string ProductId;
    /// 0 until it is bought.
    int64_t PurchaseTime = 0;
    int32_t PurchaseLimit = 0;
    int64_t ItemDisplayEndTime = 0;
};
RECORD(ShownProductData, (ProductId, "productId"), (PurchaseTime, "purchaseTime"), (PurchaseLimit, "purchaseLimit"),
       (ItemDisplayEndTime, "itemDisplayEndTime"))

}

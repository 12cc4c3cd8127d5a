/*
 * Gives EndDate for an item without a cron string or with a fake timer, else the active
 * occurrence's start plus its Duration.
 */
#include "game/shop/ItemEnd.h"

namespace shop {

int64_t ItemEnd(const gameContent::ShopItemDto& item) {
    const auto& limits = item.PurchaseConstraints;
    if (limits.CronString.IsEmpty() || item.ShouldUseFakeTimer) return limits.EndDate;
    return item.GetActiveOccurenceStartEpoch() + limits.Duration;
}

}

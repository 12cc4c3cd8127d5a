/*
 * Decides what a purchase shows: with a minimum of 2 seconds, a 200 at 0.5 seconds still gives
 * StartProcessing.
 */
#include "game/marketplace/buy/PurchaseState.h"

namespace marketplace {

MarketplacePurchaseState PurchaseState(float elapsed, std::optional<int64_t> status, PurchaseWaits waits) {
    using enum MarketplacePurchaseState;
    if (!status) return elapsed < waits.full ? StartProcessing : StillProcessing;
    if (elapsed < waits.minimum) return StartProcessing;
    return *status >= 200 && *status < 300 ? Success : Failed;
}

}

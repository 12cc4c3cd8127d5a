#pragma once

#include <cstdint>
#include <optional>

#include "engine/data/Enum.h"
#include "game/ui/widgets/Patience.h"

namespace marketplace {

/// What the popup of an item for sale shows.
ENUM(MarketplacePurchaseState, Unowned, StartProcessing, StillProcessing, Owned, Success, Failed, Sold)

/// In seconds: a result is never shown sooner than the first, and after the second the player may leave.
struct PurchaseWaits {
    float minimum = 2, full = ui::Patience;
};

/// Where a purchase stands so long after the tap. `status` is the answer's, as soon as there is one; 0 when no server
/// answered.
MarketplacePurchaseState PurchaseState(float elapsed, std::optional<int64_t> status, PurchaseWaits waits = {});

}

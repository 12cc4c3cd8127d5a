#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace shop {

/// What a purchase popup shows.
ENUM(ShopPurchaseState, Unowned, StartProcessing, StillProcessing, Owned, Success, Failed, Sold)

}

#pragma once

#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// From the end of a countdown until the next occurrence may have begun.
constexpr double SecondsToNext = 4;

/// When the countdown of an item's card or popup is over, by the server's clock: with the occurrence that runs, else
/// with the item.
int64_t ItemEnd(const gameContent::ShopItemDto& item);

}

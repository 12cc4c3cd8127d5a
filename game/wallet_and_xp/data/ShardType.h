#pragma once

#include "engine/data/Enum.h"

namespace wallet_and_xp {

/// Each name is also the currency type of that shard's wallet.
ENUM(ShardType, BASELINE_S, BALANCE_S, PUSH_S, SERVE_S, ANY_S, SPECIAL_NFT1, SPECIAL_NFT2, SPECIAL_NFT3, SPECIAL_NFT4,
     SEASONAL_FALL, SEASONAL_SPRING, SEASONAL_SUMMER, SEASONAL_WINTER, None)

}

/*
 * A plain record of eight counts, one for each kind of shard, which all stand at zero until
 * somebody fills them in.
 */
#pragma once

#include <cstdint>

#include "engine/data/Record.h"

namespace wallet_and_xp {

/// The player's shards as analytics hear of them.
struct ShardsBalanceData {
    int32_t PUSH_S = 0, BASELINE_S = 0, SERVE_S = 0, BALANCE_S = 0;
    int32_t SEASONAL_FALL = 0, SEASONAL_SPRING = 0, SEASONAL_SUMMER = 0, SEASONAL_WINTER = 0;
};
RECORD(ShardsBalanceData, PUSH_S, BASELINE_S, SERVE_S, BALANCE_S, SEASONAL_FALL, SEASONAL_SPRING, SEASONAL_SUMMER,
       SEASONAL_WINTER)

}

#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// Multiplies the experience or the coins of matches for a while. Times are seconds of the server's clock.
struct Boost {
    int32_t multiplier = 1;
    int64_t until = 0;

    /// Starts it. One that runs becomes longer, and never weaker.
    Boost Extended(int32_t by, int64_t seconds, int64_t now) const {
        return {until > now ? std::max(by, multiplier) : by, std::max(until, now) + seconds};
    }
};
RECORD(Boost, multiplier, until)

/// By the name of their reward type.
using Boosts = OrderedMap<std::string, Boost>;

}

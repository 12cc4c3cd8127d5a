#pragma once

#include <optional>
#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace battle {

/// What its gear did for one side of a match, by the names of the stat modifiers.
struct StatsData {
    using Stats = OrderedMap<std::string, float>;

    std::optional<Stats> passiveStats;
    /// By the id of the gear that was activated.
    std::optional<OrderedMap<std::string, Stats>> activatableStats;
};
RECORD(StatsData, (passiveStats, "passive_stats", OmitAbsent), (activatableStats, "activatable_stats", OmitAbsent))

}

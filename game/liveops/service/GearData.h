#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// How many gear items the player has, in all and of each kind.
struct GearData {
    using Counts = OrderedMap<std::string, int32_t>;
    int32_t GearCount = 0;
    Counts GearRarity;
    Counts GearPlayStyles;
    Counts GearSetIds;
};
RECORD(GearData, (GearCount, "gearCount"), (GearRarity, "gearRarity"), (GearPlayStyles, "playStyles"),
       (GearSetIds, "gearSetId"))

}

#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// How many revealed champs the player has, in all and of each kind.
struct ChampData {
    using Counts = OrderedMap<std::string, int32_t>;
    int32_t ChampCount = 0;
    Counts ChampGrades;
    Counts ChampRarity;
    Counts ChampPlayStyles;
};
RECORD(ChampData, (ChampCount, "champCount"), (ChampGrades, "champGrades"), (ChampRarity, "champRarity"),
       (ChampPlayStyles, "champPlayStyles"))

}

#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {

/// One gear slot of a champ and what is in it.
struct GearSlots {
    uint32_t id = 0;
    engine::Text name;
    /// "Headwear", "Outfit", "Feet" or "Racket".
    engine::Text gearSubType;
    int maxAllowedGears = 0;
    std::vector<std::string> gears;
    bool slotUnlock = false;

    /// Not unlocked yet, but unlocking it for the champ in the carousel costs nothing.
    bool AutoUnlock() const;
};
RECORD(GearSlots, id, name, gearSubType, maxAllowedGears, gears, slotUnlock)

}

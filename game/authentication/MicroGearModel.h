#pragma once

#include <memory>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {

/// An equipped gear item as a match needs it.
struct MicroGearModel {
    engine::Text templateName;
    /// From 0.
    int grade = 0;
    /// The owned item; default gear has its template's name, a bot's gear "BOT_" before it.
    engine::Text gearId;
    engine::Text setId;
    /// "Headwear", "Outfit", "Feet" or "Racket".
    engine::Text gearSlot;
    engine::Text rarity;
    engine::Text playStyle;
};
RECORD(MicroGearModel, templateName, grade, gearId, setId, gearSlot, rarity, playStyle)

}

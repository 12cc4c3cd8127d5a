#pragma once

#include <memory>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace gear {
struct GearModelInfoData;
}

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

    /// The template, found in any case; null when there is none. Defined beside the templates.
    std::shared_ptr<gear::GearModelInfoData> GearModelInfo() const;
};
RECORD(MicroGearModel, templateName, grade, gearId, setId, gearSlot, rarity, playStyle)

}

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/core/content/SpriteByName.h"
#include "game/gear/GearSubType.h"

namespace inventory {

struct GearSlotIcon {
    gear::GearCategory gearCategory{};
    std::shared_ptr<Sprite> icon;
    std::string lockedToolTip;
};
RECORD(GearSlotIcon, gearCategory, icon, lockedToolTip)

/// How the slots for gear look. It ships in "settings/gear_slots.json".
class GearSlotsIconConfig {
public:
    std::vector<GearSlotIcon> GearSlotIcons;
    /// Behind an open slot and a locked one.
    std::shared_ptr<Sprite> regularBG, lockedBG;

    /// None for a category that isn't listed.
    std::shared_ptr<Sprite> GetGearSlotIcon(gear::GearCategory category) const;
    /// From the build's own, by the exact name of a sub-type.
    static std::shared_ptr<Sprite> SharedIcon(std::string_view gearSubType);
};
RECORD(GearSlotsIconConfig, GearSlotIcons, regularBG, lockedBG)

}

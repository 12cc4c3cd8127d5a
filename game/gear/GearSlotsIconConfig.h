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

    // None and nothing for a category that isn't listed.

    std::shared_ptr<Sprite> GetGearSlotIcon(gear::GearCategory category) const;
    /// What a slot says that waits for a grade.
    std::string GetGearToolTip(gear::GearCategory category) const;

    /// The app's own.
    static const GearSlotsIconConfig& Shared();
    static std::shared_ptr<Sprite> SharedIcon(gear::GearCategory category) {
        return Shared().GetGearSlotIcon(category);
    }
    /// By the exact name of a sub-type.
    static std::shared_ptr<Sprite> SharedIcon(std::string_view gearSubType);

private:
    const GearSlotIcon* Find(gear::GearCategory category) const;
};
RECORD(GearSlotsIconConfig, GearSlotIcons)

}

/*
 * Answers which icon and which locked text belong to a gear category. Both lookups share one
 * search, and the shared config falls back to an empty one, so callers get null or an empty text
 * instead of a failure.
 */
#include "game/gear/GearSlotsIconConfig.h"

#include "game/core/content/BuiltIn.h"
#include "game/gear/GearUtility.h"

namespace inventory {

const GearSlotIcon* GearSlotsIconConfig::Find(gear::GearCategory category) const {
    auto found = std::ranges::find(GearSlotIcons, category, &GearSlotIcon::gearCategory);
    return found == GearSlotIcons.end() ? nullptr : &*found;
}

std::shared_ptr<Sprite> GearSlotsIconConfig::GetGearSlotIcon(gear::GearCategory category) const {
    const GearSlotIcon* entry = Find(category);
    return entry ? entry->icon : nullptr;
}

std::string GearSlotsIconConfig::GetGearToolTip(gear::GearCategory category) const {
    const GearSlotIcon* entry = Find(category);
    return entry ? entry->lockedToolTip : "";
}

const GearSlotsIconConfig& GearSlotsIconConfig::Shared() {
    // Static because a reference to it is returned.
    static const GearSlotsIconConfig none;
    const auto& icons = BuiltIn::Shared<GearSlotsIconConfig>("settings/gear_slots");
    return icons ? *icons : none;
}

std::shared_ptr<Sprite> GearSlotsIconConfig::SharedIcon(std::string_view gearSubType) {
    // Checked first, so that the parsed value below can be dereferenced.
    if (!IsEnumName<gear::GearSubType>(gearSubType)) return nullptr;
    return SharedIcon(gear::GearUtility::ConvertToGearCategory(*ParseEnum<gear::GearSubType>(gearSubType)));
}

}

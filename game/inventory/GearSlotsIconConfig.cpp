/*
 * Looks up the sign of a gear slot, either by category in one configuration or by a sub-type's
 * name in the configuration of the running game.
 */
#include "game/inventory/GearSlotsIconConfig.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/gear/GearUtility.h"

namespace inventory {

std::shared_ptr<Sprite> GearSlotsIconConfig::GetGearSlotIcon(gear::GearCategory category) const {
    auto found = std::ranges::find(GearSlotIcons, category, &GearSlotIcon::gearCategory);
    return found == GearSlotIcons.end() ? nullptr : found->icon;
}

std::shared_ptr<Sprite> GearSlotsIconConfig::SharedIcon(std::string_view gearSubType) {
    const auto& icons = GameConfigManager::Instance->configData->GearSlotsIconConfig;
    // The name is checked before it is parsed, because the result of parsing is dereferenced
    // below. An unknown name gives no icon.
    if (!icons || !IsEnumName<gear::GearSubType>(gearSubType)) return nullptr;
    return icons->GetGearSlotIcon(gear::GearUtility::ConvertToGearCategory(*ParseEnum<gear::GearSubType>(gearSubType)));
}

}

/*
 * Sets the slot's icon, the title and the optional header; showing the popup is left to the
 * caller.
 */
#include "game/rewards/popups/NewGearSlotRewardPopup.h"

#include "game/gear/GearSlotsIconConfig.h"
#include "game/ui/OptionalParts.h"

namespace rewards {

void NewGearSlotRewardPopup::Initialize(const std::string& gearSubType, const std::string& triggerSource,
                                        bool displayCurrencyHeader) {
    PreShow();
    SetVisible(launchpadHeader, displayCurrencyHeader);
    if (auto icon = inventory::GearSlotsIconConfig::SharedIcon(gearSubType)) SetSprite(rewardImage, icon);
    // The trigger source serves as the title.
    SetTitleText(triggerSource);
}

}

#pragma once

#include "game/rewards/popups/CollectPopup.h"

namespace rewards {

/// Announces a champ's new slot for gear.
class NewGearSlotRewardPopup : public CollectPopup {
public:
    static constexpr const char* Template = "popups/new_gear_slot_reward";

    /// May be absent.
    Ref<SceneObject> launchpadHeader;
    Ref<Image> rewardImage;

    /// An unknown sub-type leaves the template's picture.
    void Initialize(const std::string& gearSubType, const std::string& triggerSource, bool displayCurrencyHeader);
};

}

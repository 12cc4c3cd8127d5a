#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/rewards/pages/MarqueeRewardPage.h"

namespace character {

/// The slots for gear that a champ's new grade has opened, with their names below.
class GearSlotUnlockPage : public rewards::MarqueeRewardPage {
public:
    Ref<Label> unlockedSlotText;

    void Initialize(const rewards::Rewards& rewardsList, std::function<void()> onShowComplete,
                    std::function<void()> onHideAction) override;
};

/// One of them.
class GearSlotUnlockReward : public rewards::MarqueeRewardBase {
public:
    Ref<Image> unlockedSlotImage;

protected:
    void PopulateRewardData() override;
};

}

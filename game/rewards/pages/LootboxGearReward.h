#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "game/gear/GearModelInfoData.h"
#include "game/rewards/pages/MarqueeRewardBase.h"

namespace rewards {

/// A part of a card that tells something about a gear item: its attributes, stars, abilities or set.
class IGearView {
public:
    virtual ~IGearView() = default;
    virtual void ShowGear(const std::shared_ptr<gear::GearModelInfoData>& gear, int maxGradeCount) = 0;
};

/// The card of a gear item.
class LootboxGearReward : public MarqueeRewardBase {
public:
    /// May be absent.
    Ref<Image> gearImage;
    std::vector<Ref<IGearView>> views;

protected:
    void PopulateRewardData() override;
};

}

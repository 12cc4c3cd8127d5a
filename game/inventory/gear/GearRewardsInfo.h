#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/character/ItemList.h"
#include "game/inventory/gear/GearReward.h"

namespace gear {
struct GearModelInfoData;
}

namespace inventory {

/// The abilities of a kind of gear as rows, on cards and in rewards.
class GearRewardsInfo : public Component {
public:
    /// Copied for each ability. It stands elsewhere than below this object, whose children are cleared.
    Ref<GearReward> gearReward;
    bool shouldDisplayPercentage = false, shouldUseSize = false;
    Vec2 rewardSize{0, 0};

    /// A row for them; the original to copy lies beside it, switched off.
    static Ref<GearRewardsInfo> Make(SceneObject& parent);

    /// The template and the owned item may be null.
    void Initialize(std::shared_ptr<gear::GearModelInfoData> gear, character::Item record);

    const std::vector<Ref<GearReward>>& Rewards() const { return gearRewards_; }

private:
    void AddReward(const std::string& abilityId);
    int GetAbilityLevel(const std::string& abilityId) const;

    std::shared_ptr<gear::GearModelInfoData> gearData_;
    character::Item gearInfoData_;
    std::vector<Ref<GearReward>> gearRewards_;
};

}

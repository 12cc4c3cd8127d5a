#pragma once

#include "game/battlepass/track/MilestoneUIBase.h"

namespace battlepass {

/// The cell of a reward for the owners of the pass. To all others it offers the pass, once it is reached.
class PremiumMilestoneUI : public MilestoneUIBase {
public:
    /// With the milestone's number and a trigger for analytics.
    using Callback = std::function<void(int, const std::string&)>;

    Ref<SceneObject> premiumLockedBGParent, lockParent;

    void Init(std::optional<Milestone> milestoneData, Callback onPremiumRewardClicked);
    void OnLockedPremiumRewardClicked();

protected:
    void SetNoRewardUI() override;
    void SetLockedUI() override;
    void SetUnlockedUI() override;
    void SetClaimedUI() override;
    void SetUnlockedButPremiumLockedUI() override;

private:
    void ShowPremiumLock(bool show);

    Callback onPremiumRewardClicked_;
};

}

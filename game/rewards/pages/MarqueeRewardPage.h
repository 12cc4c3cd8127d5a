#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tween/TweenHandle.h"
#include "game/rewards/LootBoxRewardData.h"
#include "game/rewards/pages/MarqueeRewardBase.h"

namespace rewards {

/// Cards of one kind that slide in from the right and out to the left, where the page destroys itself.
class MarqueeRewardPage : public Component {
public:
    std::vector<Ref<SceneObject>> rewardRowsTransform;
    size_t maxRewardsPerRow = 1;
    bool shouldSetRewardSize = false;
    Vec2 rewardSize{0};
    /// Copied for each reward.
    Ref<MarqueeRewardBase> rewardToInstantiate;
    float transitionDuration = 0.5f;
    Ease showEaseType = Ease::OutQuint, hideEaseType = Ease::OutCirc;
    std::string showSfxName = "callout_woosh", hideSfxName = "Back_Button";

    virtual void Initialize(const Rewards& rewardsList, std::function<void()> onShowComplete,
                            std::function<void()> onHideAction);
    /// Only the first call counts.
    void HidePage();

private:
    void InstantiateRewards(const Rewards& rewardsList);
    void OnHidden();

    std::function<void()> onHideComplete;
    float originalXPosition = 0, width_ = 0;
    Ref<MarqueeRewardBase> currentReward;
    TweenHandle slidingIn_;
    bool isHiding_ = false;
};

}

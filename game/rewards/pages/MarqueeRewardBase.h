#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "game/core/data/RewardsList.h"

namespace rewards {

/// The card of one reward on a `MarqueeRewardPage`.
class MarqueeRewardBase : public Component {
public:
    /// `onFailure` comes when the card can't show its reward.
    void Initialize(const gameContent::RewardsList& rewardsList, std::function<void()> onFailure) {
        rewardData = rewardsList;
        onRewardFailedToShow = std::move(onFailure);
        PopulateRewardData();
    }
    virtual void OnRewardCollected() { Destroy(&Owner()); }

protected:
    virtual void PopulateRewardData() {}

    gameContent::RewardsList rewardData;
    std::function<void()> onRewardFailedToShow;
};

}

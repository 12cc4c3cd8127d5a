#pragma once

#include "game/rewards/flight/RewardAnimDestinationSelector.h"

namespace spinner {

/// Lets the reward that is collected fly to its counter. It stands below the screen's `ModelLocator`.
class RewardAnimSelector : public Component {
public:
    Ref<RewardAnimDestinationSelector> rewardAnimDestinationSelector;

    /// Once each time that it is enabled.
    void Animate();
    void AnimateCoinCurrency();
    bool AnimDestinationEnabled() const;

    void OnEnabled() override { isClaimed = false; }

private:
    void Fly(const Text& rewardType, const Text& currencyType);

    bool isClaimed = false;
};

}

#pragma once

#include "engine/data/Text.h"
#include "game/rewards/flight/RewardCurrencyDestinations.h"

namespace rewards {

/// Chooses the place of the rig to which a reward's icons fly.
class RewardCollector : public Component {
public:
    RewardCurrencyDestinations rewardCurrencyDestinations;

    /// A virtual currency without a counter leaves the choice as it was.
    void SetRewardDestination(const Text& rewardType, const Text& currencyType);
    Ref<SceneObject> GetRewardDestination() const { return destinationSceneObject; }

private:
    Ref<SceneObject> destinationSceneObject;
};

}

#pragma once

#include "game/rewards/flight/RewardCurrencyDestinations.h"
#include "game/rewards/flight/UI_Reward.h"
#include "game/ui/currency/ICurrencyHeader.h"

namespace ui {

/// Chooses the counter to which the icons of a `UI_Reward` fly, and starts them when that counter is shown.
class RewardAnimDestinationSelector : public Component {
public:
    Ref<UI_Reward> _ui_Reward;
    RewardCurrencyDestinations rewardCurrencyDestinations;

    void SetRewardCurrencyDestination(Ref<UI_Reward> uiReward, const Text& rewardType, const Text& currencyType);
    /// A virtual currency without a counter leaves the destination as it was.
    void SetRewardCurrencyDestination(const Text& rewardType, const Text& currencyType);
    /// Without an active destination nothing happens and nobody is called.
    void AnimateToDestination(const std::string& rewardTemplate, std::function<void()> onSingleRewardFinished,
                              std::function<void()> onAllRewardsFinished);
    bool AnimDestinationEnabled() const;
    void SetCpPointsDestination(Ref<SceneObject> destination);
    void SetCurrencyDestinationFromLaunchpadHeader(const ICurrencyHeader& launchpadHeader);
};

}

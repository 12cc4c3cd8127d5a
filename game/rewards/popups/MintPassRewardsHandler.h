#pragma once

#include <functional>
#include <string>

#include "game/rewards/LootBoxRewardData.h"

namespace rewards {

/// Shows one popup for each entry of recruit passes.
class MintPassRewardsHandler {
public:
    static void Show(std::string mintPassRewardPopup, Rewards rewards, std::string popupTitle,
                     std::function<void()> onHideCallback, std::string labelText, bool hideHeader);
};

}

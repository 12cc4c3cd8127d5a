#pragma once

#include <functional>
#include <string>
#include <vector>

namespace rewards {

/// Shows one popup for each new gear slot.
class GearSlotRewardHandler {
public:
    /// The rewards are the names of gear sub-types.
    static void Show(std::string gearSlotRewardPopup, std::vector<std::string> rewards, std::string popupTitle,
                     std::function<void()> onHide);
};

}

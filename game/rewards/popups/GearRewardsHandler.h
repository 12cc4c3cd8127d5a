#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/core/data/RewardsList.h"
#include "game/gear/GearModelInfoData.h"
#include "game/rewards/popups/PopupChain.h"

namespace rewards {

/// What the sequence needs of the inventory's popup for one gear item.
class GearRewardPopupBase : public CollectPopup {
public:
    virtual void Initialize(std::shared_ptr<gear::GearModelInfoData> gearData, const std::string& title,
                            bool displayCurrencyHeader, const std::string& labelText, bool hideSubHeader) = 0;
};

/// Shows one popup for each gear item, and sees to it that the item reaches the player's collection. If one doesn't,
/// the apology ends the sequence. Made with `make_shared`, for one list.
class GearRewardsHandler : public std::enable_shared_from_this<GearRewardsHandler> {
public:
    static constexpr double WAIT_TIME_FOR_LS_RESPONSE = 20;

    void Show(std::string popupTemplate, std::vector<gameContent::Reward> rewards, std::string popupTitle,
              std::function<void()> onHideCallback, std::string labelText, bool hidesSubHeader);

private:
    Ref<CollectPopup> NextPopup();
    Ref<CollectPopup> InstantiateGearPopup();
    void WaitForGearLSResponse(const Text& templateName);

    std::string gearRewardPopup, title, popupLabelText;
    bool hideSubHeader = false;
    /// Those that are still to come.
    std::vector<gameContent::Reward> gearRewards;
    gameContent::Reward gearReward;
    /// Still to open for that one.
    int gearPopupCount = 0;
    std::weak_ptr<PopupChain> chain_;
    bool hasApologised_ = false;
};

}

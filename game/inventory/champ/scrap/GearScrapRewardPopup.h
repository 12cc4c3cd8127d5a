#pragma once

#include "engine/ui/Button.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Once.h"
#include "game/core/data/RewardsList.h"
#include "game/inventory/gear/popups/ItemPopup.h"
#include "game/rewards/RewardRows.h"

namespace rewards {
class RewardCollectionManager;
class UpgradeRewardsUITemplate;
}

namespace character {

/// What scrapping a champ or a piece of gear has brought. When the player collects, it flies to his counters.
class GearScrapRewardPopup : public inventory::ItemPopup {
public:
    Ref<Button> collectButton;
    Ref<rewards::RewardCollectionManager> rewardCollectionManager;
    rewards::RewardRows rows;
    /// Copied for each reward.
    Ref<rewards::UpgradeRewardsUITemplate> scrapRewardTemplate;

    using ItemPopup::Show;
    void Show(const Item& item, std::vector<gameContent::RewardsList> rewards, const std::string& triggerSource,
              std::function<void()> onHideCompleted);
    void OnCollectButtonClick();
    /// The rewards are collected by their button only.
    bool OnDeviceBack() override { return true; }
    void OnHideCompleted() override;

private:
    void InitializeRewards();
    void PlayRewardCollectAnimation();
    void OnRewardCollected() { Hide(0); }
    void SendCollectBi() const;

    Item infoData_;
    std::vector<gameContent::RewardsList> rewardsList_;
    std::string triggerSource_;
    bool isRewardAnimationPlaying_ = false;
    Once onHideCompleteEvent_;
};

}

/*
 * Declares a popup that keeps the result of an upgrade from Initialize until the player has
 * collected it. Its private state carries the data from one step to the next: what to show, what
 * to call at the end and whether the flight has begun.
 */
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfo.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/rewards/popups/UpgradePopupRewardsView.h"
#include "game/ui/popup/PopupBase.h"

namespace character {

/// Lists what an upgrade has brought, and lets it fly to the counters when the player collects it.
class CharacterUpgradeFeedbackPopup : public PopupBase {
public:
    Ref<SceneObject> launchpadHeader;
    Ref<rewards::UpgradePopupRewardsView> upgradePopupRewardsView;
    Ref<Label> tierText;
    Ref<Button> collectButton;
    Ref<UI_Reward> uiReward;
    Ref<RewardAnimDestinationSelector> rewardAnimDestinationSelector;
    // In seconds, from the tap on the button to the hiding of the popup.
    float rewardCollectionAnimationDuration = 1;

    /// Inactive until it is shown.
    static Ref<CharacterUpgradeFeedbackPopup> Make();

    // The record is shared with the caller and read again on showing, so it must not be null.
    void Initialize(std::shared_ptr<CharacterUpgradeInfo> record, bool displayCurrencyHeader);
    void ShowPopup(float delay, std::function<void()> onHideCallback);

    void OnCreated() override { collectButton->onClick.Add(this, &CharacterUpgradeFeedbackPopup::Collect); }
    void Show(float delay) override;
    void Hide(float delay) override;
    void OnShowCompleted() override;
    void OnHideCompleted() override;

private:
    void Collect();
    Routine WaitForCollectionAnimation(float duration);

    std::shared_ptr<CharacterUpgradeInfo> info_;
    gameContent::Costs rewards_;
    std::function<void()> onHide_;
    // The wait that Collect starts, held here so that Hide can stop it.
    Running collecting_;
    bool displayHeader_ = false, isRewardAnimationPlaying_ = false;
};

}

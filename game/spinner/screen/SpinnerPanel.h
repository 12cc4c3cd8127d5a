#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/device/BackKeyBlock.h"
#include "game/spinner/SpinnerBi.h"
#include "game/spinner/models/ISpinnerDriver.h"
#include "game/spinner/models/SpinnerModels.h"
#include "game/spinner/popups/SpinnerRewardData.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/panel/UiPage.h"
#include "game/ui/popup/PopUpConfig.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/ui/widgets/LoaderWithExit.h"

namespace engine {
class Button;
class Image;
class Label;
}

namespace spinner {

class FreeSpinButtonPresenter;
class PaidSpinButtonPresenter;
class ProgressBarPresenter;
class RewardAnimSelector;
class RewardsConfig;
class RewardsInfoPopup;
class SpinnerRewardPopup;
class SpinWheelManager;
struct RewardData;

/// The daily spinner. The server decides everything of value; this turns the wheel to its slot and shows the reward.
/// From the tap until the reward is collected or the spin has failed, no button and no back key works, if the server
/// answers in time.
class SpinnerPanel : public Panel {
public:
    static constexpr double TIMEOUT = 30;

    /// True when a spin starts, false when it is over.
    static inline Global<Event<bool>> taskStarted;
    static inline Global<Event<>> isClosed, spinnerLoaded, spinnerFailedToLoad;

    /// The panel itself shows either the free or the paid button.
    bool isOnLaunchSpinner = false;
    std::shared_ptr<RewardsConfig> _rewardsConfig;
    /// A collection begins.
    Event<> m_OnRewardCollected, m_OnFinalRewardCollected;
    Event<> _onSpinningCompleted;
    /// A collection has ended. A listener of the first must count the spin.
    Event<> _onRewardCollectionAniamtionCompleted, _onFinalRewardCollectionAniamtionCompleted;
    Ref<SpinWheelManager> spinWheelManager;
    Ref<SpinnerRewardPopup> spinnerRewardPopup;
    Ref<RewardsInfoPopup> m_RewardInfoPopup;
    Ref<ProgressBarPresenter> spinProgressBar;
    Ref<RewardAnimSelector> rewardAnimSelector;
    float _popupDisplayDelay = 1, _rewardCollectionAnimationDuration = 1, _finalRewardCollectionAnimationDelay = 0.2f;
    std::string _noReward = "NoReward";
    std::vector<Ref<Button>> _buttons;
    Ref<Button> backButton;
    PopUpConfig _outOfCoins, _outOfTickets;
    InlineTextSpriteData virtualCurrencySpriteData, realCurrencySpriteData;
    Ref<PaidSpinButtonPresenter> paidSpinButtonPresenter;
    Ref<FreeSpinButtonPresenter> freeSpinButtonPresenter;
    // Each of these may be absent.
    Ref<Image> finalRewardIcon;
    Ref<Label> finalRewardText, spinnerDisplayName, freeSpinButtonText;
    Ref<SceneObject> adIcon, freeSpinButton, paidSpinButton, PaidShineMover, FreeShineMover;

    /// The template, and what the lobby asks about the spinner.
    static void Register();

    void Show() override;
    void Hide() override;
    bool OnDeviceBack() override;
    void OnSpinButtonClick(bool isFree);
    void OnFreeSpinClicked() { OnSpinButtonClick(true); }
    void OnPaidSpinClicked() { OnSpinButtonClick(false); }
    void OnInfoClicked();
    void OnGoToProfileClicked() { LeaveFor(UiPage::Profile); }
    void OnHomeButtonPressed() { LeaveFor(UiPage::Playground); }
    void ShowOutOfCoinsPopup();
    void ShowOutOfTicketsPopup(PopUpConfig::Callback callBack);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    using Slot = WheelConfigModel::Slot;
    using BiAction = launchpad::SpinnerBi::Action;

    // The campaign and leaving: SpinnerPanel.cpp.
    void SetButtonActive(bool);
    void SetDisplayName(std::string name);
    void SetFreeSpinButton();
    void FetchAnotherConfig(int remainingDays);
    void DeleteSlotsColorKeys();
    void LoadCampaign();
    Routine GetWheelConfig();
    void FailToLoad(const api::NetworkResponse& response);
    void SetSpinItems();
    void LeaveFor(UiPage page);
    void StopRoutines();
    static void HandleStatusCode(const api::NetworkResponse& response);
    static void Retry();

    // A spin until the wheel stops: SpinnerPanelSpin.cpp.
    void SpinButtonClick(bool isFree, bool isAdSpin);
    bool LacksWinnings() const;
    Routine Spin();
    Routine WaitForTimeOut();
    void LetGo();
    void FailSpin(const api::NetworkResponse& response);
    void OnSpinFinished(int selectedItem);
    Routine Credit();
    void StoreWait() const;
    Routine SpinCompletionSequence(int selectedItem);
    void EndTask();
    void SetInteraction(bool interactable);

    // Rewards: SpinnerPanelRewards.cpp.
    void SetFinalReward(double);
    Slot FinalSlot() const;
    bool IsCampaignComplete() const;
    std::string PopupTextOf(const RewardData& entry, const Slot& slot) const;
    void ShowPopup(Slot slot);
    void ShowFinalRewardPopup();
    Routine FinalRewardAnimation();
    void Offer(SpinnerRewardData data);
    void RewardCollectAction();
    Routine WaitForCollectionAnimation(float duration);
    void CountFreeSpin();
    void WatchAdsClickOnSpinnerRewardPop();
    Routine WaitTillRewardCredited(int32_t coinsBefore);

    void SendInfoBiEvents(const std::string& rewardList, bool isInfoShown);
    /// Adds what every event tells of the campaign and the free spin.
    void SendBiEvents(BiAction action);
    void SendEntryEvent(const char* eventType, const char* eventAction);
    void SendRewardEvent(const char* eventType, const char* eventAction, const Text& rewardType,
                         const std::string& text, double amount);
    int GetRemainingTimeToUnlockFreeSpin() const;

    static constexpr const char *launchLocation = "lp", *triggerSource = "Spinner";

    Ref<ISpinnerDriver> _spinnerDriver;
    SpinnerModels models_;
    std::optional<launchpad::SpinnerBi> spinnerBi;
    std::string currencyEntry, entryMode;
    bool _isFreeSpin = false, _isAdSpin = false;
    bool isDaysCompleted = false, isRewardCollected = false;
    /// Between `Show` and `Hide`.
    bool open_ = false;
    bool owesReload_ = false, awaitsVideo_ = false, spinFailed_ = false, credited_ = false;
    bool isSpinning_ = false;
    std::optional<LoaderWithExit> loader_;
    /// Held as long as a spin lasts, unless the server keeps silent.
    std::optional<BackKeyBlock> task_;
    SpinnerRewardData currentSpinRewardData;
    /// `startSpin` is the server call under way, `sequence_` the pause before the next step.
    Running startSpin, timeout, sequence_;
};

}

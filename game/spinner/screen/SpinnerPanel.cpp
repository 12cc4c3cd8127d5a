/*
 * Opens, loads and closes the spinner screen and reports its events to analytics. Show puts up a
 * loader and starts two routines, the request for the wheel and a timeout. A good answer fills the
 * wheel and reveals the panel; a bad one leaves the screen and explains itself in a popup. Changes
 * in the models drive the labels, the choice of button and the reload once the campaign has no
 * days left. open_, isSpinning_ and task_ decide what may happen: leaving needs an open panel
 * without a task, and hiding in the middle of a spin destroys the panel.
 */
#include "game/spinner/screen/SpinnerPanel.h"

#include "game/api/GenericErrorParam.h"
#include "game/authentication/AccessAndRefreshTokenTask.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/popups/RewardsInfoPopup.h"
#include "game/spinner/popups/SpinnerRewardPopup.h"
#include "game/spinner/presenters/ProgressBarPresenter.h"
#include "game/spinner/screen/SpinnerAds.h"
#include "game/spinner/wheel/SpinWheelManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace spinner {

void SpinnerPanel::OnCreated() {
    Panel::OnCreated();
    _spinnerDriver = Get<ISpinnerDriver>();
    models_ = SpinnerModels::Above(*this);
    if (isOnLaunchSpinner) {
        models_.freeSpin->HasLockTimeOver.Subscribe(this, &SpinnerPanel::SetButtonActive);
        models_.freeSpin->HasSpin.Subscribe(this, &SpinnerPanel::SetButtonActive);
    }
    models_.user->DisplayName.Subscribe(this, &SpinnerPanel::SetDisplayName);
    models_.finalReward->Amount.Subscribe(this, &SpinnerPanel::SetFinalReward);
    spinnerRewardPopup->AddListenerOnCollectButton(this, &SpinnerPanel::RewardCollectAction);
    spinnerRewardPopup->AddListenerOnWatchAdButton(this, &SpinnerPanel::WatchAdsClickOnSpinnerRewardPop);
    // The final reward waits for the bar to arrive, not for the count to change.
    spinProgressBar->OnSliderTransitionComplete.Add(this, &SpinnerPanel::ShowFinalRewardPopup);
    models_.user->RemainingDaysCounter.Subscribe(this, &SpinnerPanel::FetchAnotherConfig);
    SetFreeSpinButton();
}

void SpinnerPanel::OnDestroyed() {
    StopRoutines();
    // Lets go of the back key, which a spin cut short would otherwise keep blocked.
    task_.reset();
    Panel::OnDestroyed();
}

void SpinnerPanel::SetButtonActive(bool) {
    // Exactly one of the two buttons is offered, whichever model value has changed; the argument
    // is therefore ignored.
    SetVisible(freeSpinButton, models_.freeSpin->IsOffered());
    SetVisible(paidSpinButton, !models_.freeSpin->IsOffered());
}

void SpinnerPanel::SetDisplayName(std::string name) { SetText(spinnerDisplayName, std::move(name)); }

void SpinnerPanel::SetFreeSpinButton() {
    auto ad = SpinnerAds::Find(SpinnerAds::Entry);
    SetVisible(adIcon, ad.has_value());
    SetText(freeSpinButtonText, ad ? ad->CtaText : "FREE");
}

// ---- loading

void SpinnerPanel::Show() {
    if (std::exchange(open_, true)) return;
    challenges::ToastManager::Instance()->uiTrigger = false;
    DeviceBackManager::RegisterListener(this);
    UiManager::SetUiPage(UiPage::Spinner);
    RewardsInfoPopup::onInfoShow->Add(this, &SpinnerPanel::SendInfoBiEvents);
    // The panel stays inactive until GetWheelConfig has filled the wheel, so the previous one
    // isn't seen behind the loader.
    Owner().SetActive(false);
    LoadCampaign();
}

void SpinnerPanel::LoadCampaign() {
    owesReload_ = false;
    loader_.emplace("Loading...");
    RoutineRunner::IStartRoutine(timeout, WaitForTimeOut());
    RoutineRunner::IStartRoutine(startSpin, GetWheelConfig());
}

/// After a night aside the access token has run out.
Routine SpinnerPanel::GetWheelConfig() {
    co_await std::make_shared<authentication::AccessAndRefreshTokenTask>()->Execute(nullptr);
    co_await _spinnerDriver->GetConfig(launchLocation);
    // Any answer ends the timeout, a failure too, so that only one of the two reports it.
    timeout.Stop();
    if (!_spinnerDriver->NetworkResponse.isSuccess) {
        // Passes a copy, so that what is read after leaving doesn't depend on the driver's field.
        FailToLoad(api::NetworkResponse(_spinnerDriver->NetworkResponse));
        co_return;
    }
    loader_.reset();
    SetSpinItems();
    Owner().SetActive(true);
    SetInteraction(true);
    (*spinnerLoaded)();
    if (auto lobby = PanelManager::GetRegisteredPanel(PanelType::LaunchpadPanel); lobby && lobby->IsShowing)
        PanelManager::HidePanel(PanelType::LaunchpadPanel);
    // The argument is ignored; the reward is read from the model. The call is needed because the
    // subscription follows the amount alone, and a new campaign may bring another currency with
    // the same amount.
    SetFinalReward(0);
}

/// Without a wheel there is nothing to stay for.
void SpinnerPanel::FailToLoad(const api::NetworkResponse& response) {
    OnGoToProfileClicked();
    HandleStatusCode(response);
}

void SpinnerPanel::SetSpinItems() {
    const auto& slots = models_.wheel->Slots;
    std::vector<SpinWheelManager::SpinItem> items;
    for (const Slot& slot : slots) items.push_back({slot, ToText(slot.amount)});
    spinWheelManager->AddSlice(std::move(items), true);
    auto jackpot = std::ranges::find_if(slots, &Slot::isJackpot);
    bool hasJackpot = jackpot != slots.end();
    // The wheel gets the index of the first jackpot slot, for example 3 for the fourth slot, or -1
    // if there is none.
    spinWheelManager->WheelRotationOffset(hasJackpot ? static_cast<int>(jackpot - slots.begin()) : -1);

    const UserSpinnerModel& campaign = *models_.user;
    spinnerBi.emplace(launchpad::SpinnerBi::Wheel{
        .spinId = campaign.DisplayName.Value(),
        .isJackpot = hasJackpot ? "TRUE" : "FALSE",
        .jackpotCurrency =
            hasJackpot ? jackpot->currencyCode : Text(GameConfigManager::Instance->GetRealCurrencyCode()),
        .totalDays = campaign.RemainingDaysCounter.Value(),
        .totalSpins = campaign.TotalProgression.Value(),
        .totalRewards = static_cast<int32_t>(slots.size()),
        .spinStartTime = campaign.RewardStartDate.Value(),
        .jackpotRewardvalue = hasJackpot ? static_cast<float>(jackpot->amount) : 0});
    // Analytics get "Ad" if a video is the price of entry, "-1" for a free spin, and else the
    // currency of the paid one.
    if (SpinnerAds::Find(SpinnerAds::Entry))
        currencyEntry = "Ad";
    else
        currencyEntry = models_.freeSpin->IsOffered() ? "-1" : models_.paidSpin->currencyType.Str();
    SendBiEvents({.eventAction = "view_open", .eventValue = "spinner", .entryCurrency = currencyEntry});
}

/// A spin keeps its wheel to the end, and a closed screen loads anew when it opens.
void SpinnerPanel::FetchAnotherConfig(int remainingDays) {
    // isDaysCompleted makes a repeated zero harmless: the colours are deleted and the campaign
    // loaded once for it.
    if (remainingDays != 0 || std::exchange(isDaysCompleted, true)) return;
    // The keys are made from the slots of the old wheel, so they have to go before a load replaces
    // those slots.
    DeleteSlotsColorKeys();
    // With a loader up, a load is already under way.
    if (!open_ || loader_) return;
    if (isSpinning_)
        owesReload_ = true;
    else
        LoadCampaign();
}

void SpinnerPanel::DeleteSlotsColorKeys() {
    for (size_t index = 0; const Slot& slot : models_.wheel->Slots)
        ReaderWriter::DeleteData(SpinWheelManager::ColorKey(index++, slot));
}

// ---- failures

void SpinnerPanel::HandleStatusCode(const api::NetworkResponse& response) {
    // The popup may have to wait for another one, when this panel is already gone. The callback
    // therefore keeps its own copy of the response and uses nothing of the panel.
    PopUp::WhenFree([response] {
        if (response.responseCode == 0) return CommonPopUps::ShowNoInternetPopup(&Retry);
        api::GenericErrorParam error;
        // An answer that can't be read, or has no detail, still gives a message: with code 500 it
        // reads "Something went wrong. 500".
        if (!TryReadJson(response.data, error) || error.detail.empty()) error.detail = "Something went wrong.";
        PopUp::Show({.type = PopUpTypes::YES,
                     .heading = "Oops...",
                     .message = Fill("{0} {1}", error.detail, response.responseCode),
                     .yesString = "Exit",
                     .yesCallBack = &Retry});
    });
}

// Loads nothing itself. It tells the listeners that loading has failed and that the screen is
// closed, and needs no panel for that.
void SpinnerPanel::Retry() {
    (*spinnerFailedToLoad)();
    (*isClosed)();
}

// ---- leaving

bool SpinnerPanel::OnDeviceBack() {
    // The first press closes only the info popup, the next one leaves the screen.
    if (m_RewardInfoPopup->Owner().ActiveSelf())
        m_RewardInfoPopup->Hide();
    else
        OnGoToProfileClicked();
    return true;
}

void SpinnerPanel::LeaveFor(UiPage page) {
    // A spin under way holds task_, so neither button nor back key can leave it. A panel on top of
    // this one must close first.
    if (!open_ || task_ || PanelManager::TopPanel() != type) return;
    PanelManager::PrevPanel();
    if (auto lobby = launchpad::ILaunchpadPanel::Registered()) lobby->NavigateToTab(page, triggerSource, true);
    // If the lobby is absent or hasn't changed the page, it is set here, since it would otherwise
    // remain on the spinner.
    if (*UiManager::CurrentUiPage == UiPage::Spinner) UiManager::SetUiPage(page);
}

void SpinnerPanel::Hide() {
    // Clearing open_ first makes a second call do nothing. It also keeps the remaining time of the
    // free spin out of the closing event.
    if (!std::exchange(open_, false)) return;
    // A late answer to the request would otherwise show the closed panel again.
    StopRoutines();
    loader_.reset();
    awaitsVideo_ = false;
    DeviceBackManager::UnregisterListener(this);
    RewardsInfoPopup::onInfoShow->Remove(this, &SpinnerPanel::SendInfoBiEvents);
    SetVisible(m_RewardInfoPopup, false);
    (*isClosed)();
    Owner().SetActive(false);
    currencyEntry = _isFreeSpin ? "" : models_.paidSpin->currencyType.Str();
    entryMode = _isFreeSpin ? "free" : "paid";
    SendEntryEvent("view_gone", "spinner");
    if (!std::exchange(isSpinning_, false)) return;
    // In the middle of a spin. The next opening gets a wheel at rest.
    spinnerRewardPopup->Hide();
    // The back key is released before the listeners hear that the spin is over.
    task_.reset();
    (*taskStarted)(false);
    Destroy(&Owner());
}

void SpinnerPanel::StopRoutines() {
    for (Running* routine : {&startSpin, &timeout, &sequence_}) routine->Stop();
}

// ---- analytics

void SpinnerPanel::OnInfoClicked() {
    // The info popup can't be opened over a turning wheel, nor a second time.
    if (open_ && !isSpinning_ && !m_RewardInfoPopup->Owner().ActiveSelf()) m_RewardInfoPopup->Show();
}

void SpinnerPanel::SendInfoBiEvents(const std::string& rewardList, bool isInfoShown) {
    if (isInfoShown)
        SendBiEvents({.eventAction = "popup",
                      .eventValue = "spin_reward_info",
                      .entryCurrency = currencyEntry,
                      .spinEntryMode = entryMode,
                      .rewardList = rewardList});
}

void SpinnerPanel::SendEntryEvent(const char* eventType, const char* eventAction) {
    SendBiEvents({.eventAction = eventType,
                  .eventValue = eventAction,
                  .entryCurrency = currencyEntry,
                  .spinEntryMode = entryMode});
}

void SpinnerPanel::SendRewardEvent(const char* eventType, const char* eventAction, const Text& rewardType,
                                   const std::string& text, double amount) {
    SendBiEvents({.eventAction = eventType,
                  .eventValue = eventAction,
                  .entryCurrency = currencyEntry,
                  .spinEntryMode = entryMode,
                  .spinReward = static_cast<float>(amount),
                  .rewardType = rewardType,
                  .rewardPopText = text});
}

void SpinnerPanel::SendBiEvents(BiAction action) {
    // Until the first wheel has loaded there is nothing to describe the campaign with, and events
    // are dropped.
    if (!spinnerBi) return;
    action.freeSpinStatus = models_.freeSpin->isSpinAvailable();
    action.currentSpin = models_.user->CurrentProgression.Value();
    action.currentSpinDay = models_.user->RemainingDaysCounter.Value();
    if (open_) action.spinExpire = GetRemainingTimeToUnlockFreeSpin();
    spinnerBi->SendSpinnerEvents(action);
}

int SpinnerPanel::GetRemainingTimeToUnlockFreeSpin() const {
    // With the next free spin at 1000 and the server's clock at 400, 600 seconds are left. A date
    // in the past gives 0.
    int64_t left = models_.freeSpin->NextFreeRewardCollectionDate.Value() - TimeUtility::GetServerTime();
    return static_cast<int>(std::max<int64_t>(left, 0));
}

}

// A spin, from the tap until its slot is credited.

#include "engine/ui/Button.h"
#include "game/api/CallServer.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/models/SpinnerRecords.h"
#include "game/spinner/popups/RewardsInfoPopup.h"
#include "game/spinner/presenters/FreeSpinButtonPresenter.h"
#include "game/spinner/presenters/PaidSpinButtonPresenter.h"
#include "game/spinner/screen/SpinnerAds.h"
#include "game/spinner/screen/SpinnerPanel.h"
#include "game/spinner/wheel/SpinWheelManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace spinner {

using namespace wallet_and_xp;

namespace {

constexpr const char* OUT_OF_COIN_MESSAGE = "You can claim {0} from the Profile tab";

}

// A tap counts only while the screen is open and no load, spin, awaited video or rewards popup is
// in the way. The buttons are locked before anything is asked for, so a path that doesn't lead to
// a spin has to unlock them.
void SpinnerPanel::OnSpinButtonClick(bool isFree) {
    if (!open_ || loader_ || isSpinning_ || awaitsVideo_ || m_RewardInfoPopup->Owner().ActiveSelf()) return;
    SetInteraction(false);
    auto ad = isFree ? SpinnerAds::Find(SpinnerAds::Entry) : std::nullopt;
    if (!ad) return SpinButtonClick(isFree, false);
    awaitsVideo_ = true;
    auto onEnd = [this](bool finished) {
        // The exchange lets the first answer through and drops a second one, or one that comes
        // after awaitsVideo_ was cleared.
        if (!std::exchange(awaitsVideo_, false)) return;
        finished && !loader_ ? SpinButtonClick(true, true) : SetInteraction(true);
    };
    (*SpinnerAds::OnVideoWanted)(
        {ad->PlacementId, "spin_entry", {{"adLocation", ad->PlacementId}}, WhileAlive(this, onEnd)});
}

// Both shortage checks come before isSpinning_ and the routines, so a refused spin has little to
// undo but the locked buttons. An ad spin arrives with isFree true as well, which is why isAdSpin
// is tested first.
void SpinnerPanel::SpinButtonClick(bool isFree, bool isAdSpin) {
    const PaidSpinModel& fee = *models_.paidSpin;
    currencyEntry = isAdSpin ? "Ad" : isFree ? "-1" : fee.currencyType.Str();
    entryMode = isAdSpin ? "Ad" : isFree ? "free" : "paid";
    if (!isFree && paidSpinButtonPresenter->insufficientCurrency &&
        GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW)) {
        InsufficiencyHelper::Instance()->CheckAndStartFlow(InsufficientData{
            InsufficiencySource::SPINNER, triggerSource, fee.currencyType.Str(), static_cast<float>(fee.amount)});
        SetInteraction(true);
        return SendEntryEvent("popup", "insufficient_balance");
    }
    _isFreeSpin = isFree;
    _isAdSpin = isAdSpin;
    if (!isFree && LacksWinnings()) {
        SetInteraction(true);
        return ShowOutOfCoinsPopup();
    }
    isSpinning_ = true;
    task_.emplace();
    (*taskStarted)(true);
    // The last spin's flags must go before the routines start. A credited_ left true would let
    // SpinCompletionSequence show a prize before the server has booked it, and a spinFailed_ left
    // true would make OnSpinFinished skip the credit.
    isRewardCollected = spinFailed_ = credited_ = false;
    RoutineRunner::IStartRoutine(timeout, WaitForTimeOut());
    RoutineRunner::IStartRoutine(startSpin, Spin());
    SendEntryEvent("click", "spin");
}

/// A fee in coins has a real currency's code, too.
bool SpinnerPanel::LacksWinnings() const {
    const PaidSpinModel& fee = *models_.paidSpin;
    if (fee.IsVirtualCurrency.Value() || fee.currencyCode != GameConfigManager::Instance->GetRealCurrencyCode())
        return false;
    auto wallet = Wallet::Instance()->GetWallet();
    // Without a wallet the answer is no, and the spin goes ahead. With winnings of 5, a fee of 5
    // passes and a fee of 6 doesn't.
    return wallet && wallet->winningsAmount < fee.amount;
}

void SpinnerPanel::ShowOutOfCoinsPopup() {
    const Text& currency = models_.paidSpin->currencyType;
    bool isReal = currency == GameConfigManager::Instance->GetRealCurrencyCode();
    CurrencyType kind =
        isReal || currency == "RealCurrency" ? CurrencyType::RealCurrency : CurrencyType::VirtualCurrency;
    _outOfCoins.message =
        Fill(OUT_OF_COIN_MESSAGE, (isReal ? realCurrencySpriteData : virtualCurrencySpriteData).GetFormat(kind));
    _outOfCoins.yesCallBack = WhileAlive(this, &SpinnerPanel::OnGoToProfileClicked);
    PopUp::Show(_outOfCoins);
    SendEntryEvent("popup", "insufficient_balance");
}

void SpinnerPanel::ShowOutOfTicketsPopup(PopUpConfig::Callback callBack) {
    _outOfTickets.yesCallBack = std::move(callBack);
    PopUp::Show(_outOfTickets);
    SendEntryEvent("popup", "insufficient_balance");
}

Routine SpinnerPanel::Spin() {
    // The wheel starts before the server is asked and keeps turning at full speed until SetResult
    // names a slice, so the outcomes below all have to lead to one while it turns.
    spinWheelManager->SpinWheel(WhileAlive(this, &SpinnerPanel::OnSpinFinished));
    co_await _spinnerDriver->Spin(launchLocation, _isFreeSpin, _isAdSpin);
    timeout.Stop();
    // A negative index becomes 0, since the wheel takes -1 as "no result yet" and would go on
    // turning. With 8 slots, 7 is the last index that passes the check below.
    int index = std::max(models_.result->index, 0);
    if (!_spinnerDriver->NetworkResponse.isSuccess)
        FailSpin(_spinnerDriver->NetworkResponse);
    else if (index >= std::ssize(models_.wheel->Slots))
        FailSpin({.responseCode = api::UnreadableAnswer});
    else
        spinWheelManager->SetResult(index);
}

/// It stands beside each of the three calls, and makes silence a failure like a lost network.
Routine SpinnerPanel::WaitForTimeOut() {
    co_await Seconds(Patience);
    if (isSpinning_) LetGo();
    co_await Seconds(TIMEOUT - Patience);
    // The waiting call is stopped first, so that a late answer can't resume it after the failure
    // has been handled.
    startSpin.Stop();
    CustomLogger::Log("Time out Occured");
    loader_ ? FailToLoad({}) : FailSpin({});
}

/// Whoever leaves now gets what the server books all the same.
void SpinnerPanel::LetGo() {
    task_.reset();
    // SetInteraction had locked this button with the others, which stay locked until the task
    // ends.
    backButton->interactable = true;
}

/// The screen is free again when the wheel is at rest, whatever becomes of the popup.
void SpinnerPanel::FailSpin(const api::NetworkResponse& response) {
    // This is set before the wheel gets its slice, because OnSpinFinished reads it to end the task
    // instead of asking for the credit.
    spinFailed_ = true;
    sequence_.Stop();
    HandleStatusCode(response);
    // A wheel still turning needs some slice to stop at, so it gets 0 and OnSpinFinished ends the
    // task later. With the wheel at rest no such callback will follow, so the task ends here.
    if (spinWheelManager->IsWheelSpinning()) return spinWheelManager->SetResult(0);
    // The server may have booked the prize and counted the spin all the same.
    owesReload_ = true;
    EndTask();
}

// The prize sequence and the credit call run side by side, with a new time limit for the credit.
// The slice is handed on as an argument because the wheel forgets its own after this callback.
void SpinnerPanel::OnSpinFinished(int selectedItem) {
    if (spinFailed_) return EndTask();
    RoutineRunner::IStartRoutine(sequence_, SpinCompletionSequence(selectedItem));
    RoutineRunner::IStartRoutine(timeout, WaitForTimeOut());
    RoutineRunner::IStartRoutine(startSpin, Credit());
}

Routine SpinnerPanel::Credit() {
    co_await _spinnerDriver->SetResult(launchLocation, _isFreeSpin, _isAdSpin);
    timeout.Stop();
    credited_ = _spinnerDriver->NetworkResponse.isSuccess;
    if (!credited_) co_return FailSpin(_spinnerDriver->NetworkResponse);
    if (_isFreeSpin) StoreWait();
}

/// The countdown begins when the prize is claimed, but the player may close the app before.
void SpinnerPanel::StoreWait() const {
    SpinRewardModel credit;
    if (!TryReadJson(_spinnerDriver->NetworkResponse.data, credit) || credit.nextFreeRewardCollectionDate < 1) return;
    const int64_t now = TimeUtility::GetServerTime();
    // The date counts milliseconds and the server time seconds: a date of 7,200,000 at server time
    // 3,600 stores 3,600 seconds left. The moment of measuring is stored beside it.
    ReaderWriter::SetFloat(Constant::SPINNER_TIMER,
                           static_cast<float>(credit.nextFreeRewardCollectionDate / 1000 - now));
    ReaderWriter::SetInt(Constant::SPINNER_TIME_ELAPSED, static_cast<int32_t>(now));
}

/// Only what the server has booked is shown as won.
Routine SpinnerPanel::SpinCompletionSequence(int selectedItem) {
    _onSpinningCompleted();
    co_await Seconds(_popupDisplayDelay);
    // The delay and the credit overlap, so the popup comes at the later of the two. If the credit
    // fails, FailSpin stops this routine and the wait ends with it.
    if (!credited_) co_await Until([this] { return credited_; });
    ShowPopup(models_.wheel->Slots.at(static_cast<size_t>(selectedItem)));
}

void SpinnerPanel::EndTask() {
    isSpinning_ = false;
    task_.reset();
    SetInteraction(true);
    freeSpinButtonPresenter->SetActive();
    (*taskStarted)(false);
    if (owesReload_) LoadCampaign();
}

void SpinnerPanel::SetInteraction(bool interactable) {
    SetVisible(PaidShineMover, interactable);
    SetVisible(FreeShineMover, interactable);
    for (const auto& button : _buttons) button->interactable = interactable;
    // The loop has just switched the paid button on with the rest, so its presenter is asked
    // afterwards.
    if (interactable) paidSpinButtonPresenter->SetInteractable();
}

}

/*
 * Asks the wallet service about the wheel and puts its answers into the models that the screen
 * listens to. Each public routine builds a call, waits for it in Ask and hands the answer to a
 * method that stores it in NetworkResponse. A config or spin answer that can't be used is replaced
 * by a failure. A spin's index refers to the slots of the last config, so GetConfig has to come
 * before Spin.
 */
#include "game/spinner/models/SpinnerDriver.h"

#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/models/SpinnerRecords.h"
#include "game/spinner/presenters/PaidSpinButtonPresenter.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace spinner {

namespace {

using Answer = api::NetworkResponse;

api::UserCall CallAbout(const std::string& location, const char* endpoint) {
    return {"wallet", fmt::format("placement/{}/platform/{}/{}", location, DeviceUtils::GetPlatformCode(), endpoint),
            Constant::API_SOURCE_SPINNER};
}

api::UserCall SpinCall(const std::string& location, const char* endpoint, bool isFree, bool isAdSpin) {
    return CallAbout(location, endpoint)
        .With("is_paid", isFree ? "False" : "True")
        .With("countryIsoCode", authentication::UserService::GetUserCountryCode())
        .With("is_ad", isAdSpin ? "True" : "False")
        .WithEconomyVariant();
}

// Makes a call with a callback awaitable: the callback fills the shared optional, and the loop
// looks at it once a frame. Sharing it keeps it valid for the callback even if the waiting routine
// is gone by then.
Task<Answer> Ask(api::UserCall call, api::WebRequestMethod method) {
    auto answer = std::make_shared<std::optional<Answer>>();
    auto keep = [answer](const Answer& response) { *answer = response; };
    method == api::WebRequestMethod::POST ? call.Post(keep) : call.Get(keep);
    while (!*answer) co_await NextFrame();
    co_return **answer;
}

Answer Unusable() { return {false, api::UnreadableAnswer, R"({"detail": "The wheel is out of order."})"}; }

WheelConfigModel::Slot SlotOf(const ServerSlot& slot) {
    // Only the first prize of a slot is used, and the list must not be empty.
    const DailyRewardList& prize = slot.dailyRewardList.front();
    return {
        prize.dailyRewardType, prize.amount, prize.currencyCode, prize.currencyType, static_cast<float>(prize.duration),
        slot.probability,      slot.jackpot, prize.reward};
}

int DaysGone(const WheelConfigServerModel& config) {
    if (config.slotProgression == 0) return 0;
    // The start date is in milliseconds, the server's time in seconds. Only whole days count:
    // 200000 seconds after the start make 2 days of 86400.
    return static_cast<int>((TimeUtility::GetServerTime() - config.rewardStartDate / 1000) / TimeUtility::DayInSeconds);
}

void TakeFinalReward(FinalReward& model, const FinalRewardServerModel& prize) {
    model.rewardType = prize.dailyRewardType;
    model.currencyCode = prize.currencyCode;
    model.CurrencyType = prize.currencyType;
    model.reward = prize.reward;
    // Set last, because it tells its listeners at once, and they may read the plain fields above.
    model.Amount.Set(prize.amount);
}

}

Routine SpinnerDriver::GetConfig(std::string location) {
    api::UserCall call = CallAbout(location, "userSpinnerRewardStatus");
    call.With("countryIsoCode", authentication::UserService::GetUserCountryCode()).WithEconomyVariant();
    EvaluateWheelConfig(co_await Ask(call, api::WebRequestMethod::GET));
}

Routine SpinnerDriver::Spin(std::string location, bool isFree, bool isAdSpin) {
    api::UserCall call = SpinCall(location, "getSelectedSpinSlot", isFree, isAdSpin);
    EvaluateSpinResult(co_await Ask(call, api::WebRequestMethod::GET));
}

Routine SpinnerDriver::SetResult(std::string location, bool isFree, bool isAdSpin) {
    api::UserCall call = SpinCall(location, "creditSpinnerRewards/v2", isFree, isAdSpin);
    RefreshUserWalletSummary(co_await Ask(call, api::WebRequestMethod::POST));
}

void SpinnerDriver::EvaluateWheelConfig(const Answer& response) {
    NetworkResponse = response;
    if (!response.isSuccess) return;
    WheelConfigServerModel config;
    // No model is touched before this check, so a bad answer leaves the last wheel as it was.
    if (!TryReadJson(response.data, config) || !config.spinnerRewardDto.IsComplete()) {
        NetworkResponse = Unusable();
        return;
    }
    models_.wheel->Slots.clear();
    for (const ServerSlot& slot : config.spinnerRewardDto.slots) models_.wheel->Slots.push_back(SlotOf(slot));
    TakeCampaign(config);
    TakeFreeSpins(config);
    TakeFinalReward(*models_.finalReward, config.spinnerRewardDto.finalReward.front());
    TakeFee(config.spinnerRewardDto.paidSpin);
}

void SpinnerDriver::TakeCampaign(const WheelConfigServerModel& config) {
    const SpinnerRewardDto& campaign = config.spinnerRewardDto;
    UserSpinnerModel& user = *models_.user;
    user.CurrentProgression.Set(config.slotProgression);
    user.TotalProgression.Set(campaign.totalProgression);
    user.ShowRemainingDays.Set(campaign.uiFlag);
    user.RemainingDaysCounter.Set(campaign.duration - DaysGone(config));
    user.DisplayName.Set(campaign.displayName.Str());
    user.RewardStartDate.Set(config.rewardStartDate / 1000);
}

void SpinnerDriver::TakeFreeSpins(const WheelConfigServerModel& config) {
    FreeSpinModel& free = *models_.freeSpin;
    free.SpinResetTime = config.spinnerRewardDto.freeSpinResetTime;
    free.SpinPerDay = config.spinnerRewardDto.freeSpinPerDay;
    free.SetCompletedSpinCount(config.todayFreeSpinConsumed);
    // With free spins on offer and none used today, this stored count starts again from 0.
    if (free.CompletedSpinCount() == 0 && free.SpinPerDay > 0) ReaderWriter::SetInt("PAID_SPINPANEL_COUNT_ONLAUNCH", 0);
    free.NextFreeRewardCollectionDate.Set(config.nextFreeRewardCollectionDate / 1000);
    free.LastSpinTime.Set(config.lastFreeRewardCollectionDate / 1000);
}

void SpinnerDriver::TakeFee(const PaidSpin& fee) {
    PaidSpinModel& paid = *models_.paidSpin;
    const auto& real = fee.realCurrencyFee;
    // Without a real fee the code is USD, while type and amount come from the first virtual fee,
    // which must then exist.
    paid.currencyCode = real ? real->currency : Text("USD");
    paid.currencyType = real ? real->currency : fee.virtualCurrencyFee.front().currencyType;
    // A real fee is rounded to a whole number: 4.99 becomes 5.
    paid.amount = real ? RoundToInt(real->amount) : fee.virtualCurrencyFee.front().amount;
    paid.IsRealCurrency.Set(real.has_value());
    paid.IsVirtualCurrency.Set(!real);
    if (paidSpinButtonPresenter) paidSpinButtonPresenter->SetAmount(paid.currencyType.Str(), paid.amount);
}

void SpinnerDriver::EvaluateSpinResult(const Answer& response) {
    NetworkResponse = response;
    // Reset first, so that a failed call doesn't leave the index of the spin before.
    models_.result->index = 0;
    if (!response.isSuccess) return;
    std::optional<SpinResultServerModel> result;
    // The number must fit the wheel that was loaded: with 8 slots, -1 to 7 pass. The signed size
    // matters, since -1 compared with an unsigned one would turn into a huge number and be
    // refused.
    if (TryReadJson(response.data, result) && result && result->slotNumber >= -1 &&
        result->slotNumber < std::ssize(models_.wheel->Slots))
        models_.result->index = result->slotNumber;
    else
        NetworkResponse = Unusable();
}

void SpinnerDriver::RefreshUserWalletSummary(const Answer& response) {
    NetworkResponse = response;
    // Runs after a failed call too, so the wallet is fetched again whatever the answer was.
    wallet_and_xp::UserWalletUseCase::Instance()->FetchUserWalletSummary();
}

}

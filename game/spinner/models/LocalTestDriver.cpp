/*
 * Fills the wheel's models from values set on the component, without asking a server. GetConfig
 * copies the campaign, free spins, final reward and fee into the models, and Spin leaves a slot
 * index in the result model; both report success.
 */
#include "game/spinner/models/LocalTestDriver.h"

#include "game/core/audio/AudioManager.h"

namespace spinner {

void LocalTestDriver::OnCreated() {
    AudioManager::Instance()->PreloadAllClips([] {});
    models_ = SpinnerModels::Above(*this);
}

Routine LocalTestDriver::GetConfig(std::string) {
    // The models change only after two frames, so a caller has to wait for the routine here too.
    co_await EndOfFrame();
    co_await EndOfFrame();
    NetworkResponse.isSuccess = true;
    const SpinnerTestModel& test = spinnerModel;
    models_.wheel->Slots = test.slots;

    UserSpinnerModel& user = *models_.user;
    user.CurrentProgression.Set(test.currentProgress);
    user.TotalProgression.Set(test.totalProgression);
    user.ShowRemainingDays.Set(test.uiFlag);
    user.RemainingDaysCounter.Set(test.duration);
    user.DisplayName.Set(test.displayName);

    FreeSpinModel& free = *models_.freeSpin;
    free.SpinResetTime = test.freeSpinResetTime;
    // Assigns the value it already has: nothing changes, but the listeners are told.
    free.LastSpinTime.Set(free.LastSpinTime.Value());
    free.SpinPerDay = test.freeSpinPerDay;
    // The test data holds what is left, the model what is used: 5 a day with 2 remaining makes 3
    // completed.
    free.SetCompletedSpinCount(test.freeSpinPerDay - test.RemainingSpinCounter);

    FinalReward& last = *models_.finalReward;
    last.rewardType = test.finalReward.rewardType;
    last.currencyCode = test.finalReward.currencyCode;
    last.CurrencyType = test.finalReward.currencyType;
    last.reward = test.finalReward.reward;
    last.Amount.Set(test.finalReward.amount);

    PaidSpinModel& paid = *models_.paidSpin;
    paid.currencyCode = test.paidSpin.currencyCode;
    paid.currencyType = test.paidSpin.currencyType;
    paid.amount = test.paidSpin.amount;
    paid.IsVirtualCurrency.Set(test.paidSpin.isVirtualCurrency);
}

Routine LocalTestDriver::Spin(std::string, bool, bool) {
    NetworkResponse.isSuccess = true;
    int count = static_cast<int>(spinnerModel.slots.size());
    // With 8 slots a fixed index of 8 lies outside the wheel, so chance decides instead.
    models_.result->index = m_ShowFixedResult && m_ResultIndex < count ? m_ResultIndex : Chance().Range(0, count);
    co_return;
}

}

/*
 * Keeps the number of days left in the campaign up to date, both in UserSpinnerModel and in
 * storage. ShowRemainingDays switches the object on or off, and with it the wait for midnight by
 * server time.
 */
#include "game/spinner/presenters/RemainingDaysCounterPresenter.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"

namespace spinner {

void RemainingDaysCounterPresenter::OnCreated() {
    // The base class has to go first: through GetReactiveValue it sets _userSpinnerModel, which
    // the next line uses.
    DynamicTextPresenter::OnCreated();
    _userSpinnerModel->ShowRemainingDays.Subscribe(this, &RemainingDaysCounterPresenter::SetActive);
}

Reactive<int>& RemainingDaysCounterPresenter::GetReactiveValue(ModelLocator& locator) {
    _userSpinnerModel = locator.GetOrCreate<UserSpinnerModel>();
    return _userSpinnerModel->RemainingDaysCounter;
}

void RemainingDaysCounterPresenter::SetActive(bool active) {
    Owner().SetActive(active);
    countdown_.Stop();
    if (active) StartPersistent(countdown_, AwaitMidnight());
}

Routine RemainingDaysCounterPresenter::AwaitMidnight() {
    const int64_t midnight = TimeUtility::GetServerTime() + TimeUtility::GetSecondsToMidNight();
    co_await CountDownTo(midnight, nullptr);
    // The phone may have slept for days. The last one brings another campaign.
    int64_t days = 1 + (TimeUtility::GetServerTime() - midnight) / TimeUtility::DayInSeconds;
    // Waking two and a half days after that midnight gives 1 + 2 = 3 days to take off, but the
    // counter stops at 0.
    for (; days > 0 && _userSpinnerModel->RemainingDaysCounter.Value() > 0; --days) UpdateRemainingDaysCounter();
}

void RemainingDaysCounterPresenter::UpdateRemainingDaysCounter() {
    int left = _userSpinnerModel->RemainingDaysCounter.Value() - 1;
    // On the last day the key is deleted instead of storing a 0.
    left < 1 ? ReaderWriter::DeleteData(Constant::SPIN_REMAINING_DAYS_KEY)
             : ReaderWriter::SetInt(Constant::SPIN_REMAINING_DAYS_KEY, left);
    _userSpinnerModel->RemainingDaysCounter.Set(left);
}

}

#include "game/spinner/presenters/RemainingDaysCounterPresenter.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"

namespace spinner {

void RemainingDaysCounterPresenter::OnCreated() {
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
    co_await CountDownTo(TimeUtility::GetServerTime() + TimeUtility::GetSecondsToMidNight(), nullptr);
    UpdateRemainingDaysCounter();
}

void RemainingDaysCounterPresenter::UpdateRemainingDaysCounter() {
    int left = _userSpinnerModel->RemainingDaysCounter.Value() - 1;
    left < 1 ? ReaderWriter::DeleteData(Constant::SPIN_REMAINING_DAYS_KEY)
             : ReaderWriter::SetInt(Constant::SPIN_REMAINING_DAYS_KEY, left);
    _userSpinnerModel->RemainingDaysCounter.Set(left);
}

}

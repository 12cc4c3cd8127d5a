/*
 * Runs the countdown to the next free spin and opens the lock at its end. A new LastSpinTime
 * restarts it, and its remaining seconds go through a reactive value of its own to the text of the
 * base class. NextFreeRewardCollectionDate must therefore be written before LastSpinTime.
 */
#include "game/spinner/presenters/FreeSpinTimePresenter.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/LoadSpinner.h"

namespace spinner {

void FreeSpinTimePresenter::OnCreated() {
    // Goes first, since it calls GetReactiveValue, which fetches the model that the next line
    // needs.
    DynamicTextPresenter::OnCreated();
    _freeSpinModel->LastSpinTime.Subscribe(this, &FreeSpinTimePresenter::OnLastSpinTime);
}

Reactive<float>& FreeSpinTimePresenter::GetReactiveValue(ModelLocator& locator) {
    _freeSpinModel = locator.GetOrCreate<FreeSpinModel>();
    return _remainingTime;
}

std::string FreeSpinTimePresenter::Format(float seconds) const {
    return TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(static_cast<int>(seconds), true, true, true);
}

void FreeSpinTimePresenter::EndTimer() {
    ReaderWriter::SetFloat(Constant::SPINNER_TIMER, 0);
    countdown_.Stop();
}

void FreeSpinTimePresenter::OnLastSpinTime(int64_t) {
    int64_t now = TimeUtility::GetServerTime(), next = _freeSpinModel->NextFreeRewardCollectionDate.Value();
    // With the next date 1000 and the time 940, 60 seconds are left; a date below 1 counts as
    // none, and LoadSpinner supplies the rest.
    int64_t left = next >= 1 ? next - now : LoadSpinner::GetRemainingTimeToUnlockFreeSpin();
    EndTimer();
    ReaderWriter::SetInt(Constant::SPINNER_TIME_ELAPSED, static_cast<int32_t>(now));
    // The cap keeps the later cast from float to int within range.
    StartPersistent(countdown_, IStartTimer(static_cast<float>(std::min<int64_t>(left, INT32_MAX / 2))));
    _freeSpinModel->HasLockTimeOver.Set(left <= 0);
}

Routine FreeSpinTimePresenter::IStartTimer(float seconds) {
    ReaderWriter::SetFloat(Constant::SPINNER_TIMER, seconds);
    const int64_t end = TimeUtility::GetServerTime() + static_cast<int64_t>(seconds);
    // The time left is taken from the fixed end on each round, so a late update doesn't stretch
    // the countdown.
    while (int left = SecondsUntil(end)) {
        _remainingTime.Set(static_cast<float>(left));
        co_await Seconds(m_UpdateFrequency == 1 ? 1 : 0);
    }
    // A new day: else the counter would stay at 0 beside a free spin, and then fall below it.
    if (_freeSpinModel->RemainingSpinCounter.Value() < 1) _freeSpinModel->SetCompletedSpinCount(0);
    // The counter is refilled before the flags change, so their listeners already find the new
    // day's count.
    _freeSpinModel->HasLockTimeOver.Set(true);
    _freeSpinModel->HasSpin.Set(true);
    ReaderWriter::SetFloat(Constant::SPINNER_TIMER, 0);
}

}

/*
 * Turns a start or end time into a running text. UpdateTimerUI picks one of its three times, sets
 * remainingTime_ and starts the Countdown routine or writes the text once. The routine then lowers
 * remainingTime_, which IsEndingSoon and the visibility read too, so an old routine must be
 * stopped before the field is set anew. Listeners hear from inside the routine that the end is
 * near or has come.
 */
#include "game/core/time/TimerStatusDisplay.h"

#include <algorithm>
#include <limits>

#include "engine/routine/Waits.h"
#include "engine/ui/Label.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"

namespace core {

namespace {

constexpr int TIMER_UPDATE_INTERVAL_1SEC = 1;
constexpr int TIMER_UPDATE_INTERVAL_1MIN = 60;
constexpr int BUFFER_TIME_FOR_CALCULATION = 2;
/// With more time left the text stays as it is.
constexpr int LONGEST_COUNTDOWN = 25 * TimeUtility::HourInSeconds;

}

void TimerStatusDisplay::UpdateTimerUI(int64_t endTime, int64_t preEventTime, int64_t bufferEndTime,
                                       std::string startsInFormat, std::string endsInFormat,
                                       int endingSoonThresholdInMinutes) {
    StopTimer();
    remainingTime_ = 0;
    endingSoonMinuteThreshold_ = endingSoonThresholdInMinutes;
    if (preEventTime > 0) {
        remainingTime_ = preEventTime;
        StartCountdown(std::move(startsInFormat));
    } else if (endTime > 0) {
        // With 100 seconds to the end this gives 98. At 2 or fewer it is 0 or less, so the parent
        // is hidden and the countdown's loop has no turn.
        remainingTime_ = endTime - TimeUtility::GetServerTime() - BUFFER_TIME_FOR_CALCULATION;
        if (remainingTime_ < LONGEST_COUNTDOWN)
            StartCountdown(std::move(endsInFormat));
        else
            ShowRemainingTime(endsInFormat);
    } else if (bufferEndTime > 0) {
        ShowText("Season Ended");
    }
    UpdateTimerVisibility(remainingTime_ > 0);
}

void TimerStatusDisplay::UpdateTimerVisibility(bool show) { ui::SetVisible(timerStatusParent, show); }

// Whole minutes are compared: with a threshold of 5, 300 seconds give 5 and aren't soon yet, 299
// give 4 and are. Nothing left isn't soon either.
bool TimerStatusDisplay::IsEndingSoon() const {
    return remainingTime_ > 0 && remainingTime_ / TimeUtility::MinuteInSeconds < endingSoonMinuteThreshold_;
}

void TimerStatusDisplay::StartCountdown(std::string format) {
    // The step is chosen once, from the time left at the start: 7199 seconds go by seconds, 7200
    // by minutes until the end.
    bool isShort = remainingTime_ < 2 * TimeUtility::HourInSeconds;
    int step = isShort ? TIMER_UPDATE_INTERVAL_1SEC : TIMER_UPDATE_INTERVAL_1MIN;
    RoutineRunner::IStartRoutine(displayTimerRoutine_, Countdown(std::move(format), step));
}

// By the server's clock as well, which goes on while the app sleeps.
Routine TimerStatusDisplay::Countdown(std::string format, int step) {
    const int64_t end = TimeUtility::GetServerTime() + remainingTime_;
    for (bool toldEndingSoon = false; remainingTime_ > 0;) {
        ShowRemainingTime(format);
        remainingTime_ -= step;
        if (!toldEndingSoon && IsEndingSoon()) {
            toldEndingSoon = true;
            OnTimerEndingSoon();
        }
        // Not the whole step when the phone has slept meanwhile, and none beyond the end.
        const int64_t next = std::max<int64_t>(remainingTime_, 0);
        // From 90 with a step of 60 the first wait ends when 30 are left; then remainingTime_
        // becomes -30, next is 0 and the second wait takes 30 seconds.
        for (int waited = 0; waited < step && end - TimeUtility::GetServerTime() > next; ++waited) co_await Seconds(1);
        remainingTime_ = std::min(remainingTime_, end - TimeUtility::GetServerTime());
    }
    OnTimerEnded();
    // A listener may have begun the next countdown.
    if (remainingTime_ <= 0) UpdateTimerVisibility(false);
}

void TimerStatusDisplay::ShowRemainingTime(const std::string& format) {
    auto seconds = static_cast<int>(std::min<int64_t>(remainingTime_, std::numeric_limits<int>::max()));
    std::string time = TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(
        seconds, seconds < TimeUtility::DayInSeconds, true, false);
    ShowText((showWithTimerIcon ? timerTextSpriteData.GetFormat() + " " : "") + Fill(format, time));
}

void TimerStatusDisplay::ShowText(const std::string& text) { ui::SetText(timerStatusText, text); }

}

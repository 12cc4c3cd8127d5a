/*
 * Shows the time until the tickets expire, with one persistent routine that each Show stops and
 * starts afresh.
 */
#include "game/wallet_and_xp/screens/TicketInfoPopUp.h"

#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"

namespace wallet_and_xp {

void TicketInfoPopUp::Show() {
    Owner().SetActive(true);
    RegisterBackButtonListener();
    timerRoutine_.Stop();
    timerRoutine_ = StartPersistent(Count(std::max(0, (*GetTicketExpiryBufferTime)().value_or(0))));
}

void TicketInfoPopUp::Hide() {
    UnregisterBackButtonListener();
    Owner().SetActive(false);
}

Routine TicketInfoPopUp::Count(int seconds) {
    const int64_t end = TimeUtility::GetServerTime() + seconds;
    // The rest is taken from the server's clock each time, so late wake-ups don't add up.
    for (;; seconds = SecondsUntil(end)) {
        timer->text = TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(
            seconds, seconds < TimeUtility::DayInSeconds, true, false);
        // The count ends at 1 or 0, so a start with 0 completes without waiting.
        if (seconds <= 1) break;
        co_await Seconds(1);
    }
    (*OnTimerComplete)();
}

}

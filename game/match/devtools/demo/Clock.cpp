/*
 * Shows the local time at the start and then every second.
 */
#include "game/match/devtools/demo/Clock.h"

#include "engine/date/Now.h"
#include "engine/routine/Calls.h"

namespace match {

void Clock::OnStart() {
    ShowTime();
    StartRoutine(CallEvery(1, [this] { ShowTime(); }));
}

void Clock::ShowTime() {
    DateTime now = LocalNow();
    clockText->text = now.ToString("HH:mm");
    auto hour = static_cast<float>(now.Hour() % 12), minute = static_cast<float>(now.Minute());
    // The hour hand creeps with the minutes: 15:30 gives 3 * 30 + 15 = 105 degrees.
    hourHand->transform.SetLocalEuler({0, 0, hour * 30 + minute / 2});
    minuteHand->transform.SetLocalEuler({0, 0, minute * 6});
}

}

/*
 * Runs up to two coroutines per timer, a countdown in routine_ and a delayed call in
 * delayedRoutine_; starting either replaces the one before in its slot. A countdown ticks frame by
 * frame until a fixed end in real time, reports completion and, when repeating, starts its own
 * successor. The callbacks are read from the fields at each call, so a callback that changes them
 * affects what comes next.
 */
#include "game/common/threading/Timer.h"

#include "engine/app/Clock.h"
#include "engine/routine/Waits.h"
#include "game/common/threading/RoutineRunner.h"

namespace common {

namespace {

/// From a copy: a callback may give the timer another one. One that fails ends neither the countdown nor its rounds.
template <class F, class... Args>
void Call(F callback, const Args&... args) {
    if (callback) Guarded("timer", [&] { callback(args...); });
}

}

std::shared_ptr<Timer> Timer::StartTimer(float time, bool repeat, Callback OnTick, Callback OnComplete) {
    OnTick_ = std::move(OnTick);
    OnComplete_ = std::move(OnComplete);
    // The two overloads clear each other's completion callback, since Countdown calls both and
    // skips the empty one.
    OnCompleteWithRef_ = nullptr;
    repeat_ = repeat;
    RoutineRunner::IStartRoutine(routine_, Countdown(time, ""));
    return Self();
}

std::shared_ptr<Timer> Timer::StartTimer(float time, bool repeat, Callback OnTick, CallbackWithRef OnComplete,
                                         std::string refId) {
    OnTick_ = std::move(OnTick);
    OnComplete_ = nullptr;
    OnCompleteWithRef_ = std::move(OnComplete);
    repeat_ = repeat;
    RoutineRunner::IStartRoutine(routine_, Countdown(time, std::move(refId)));
    return Self();
}

Routine Timer::Countdown(float time, std::string refId) {
    double end = Time().realTime + time;
    while (Time().realTime < end) {
        Call(OnTick_);
        co_await NextFrame();
    }
    Call(OnComplete_);
    Call(OnCompleteWithRef_, refId);
    if (!repeat_) co_return;
    // A round of zero length never enters the loop above, so without this wait it would restart
    // itself endlessly within one frame.
    if (time <= 0) co_await NextFrame();
    RoutineRunner::IStartRoutine(routine_, Countdown(time, refId));
}

void Timer::EndTimer() {
    RoutineRunner::IStopRoutine(routine_);
    // Countdown reads this after its callbacks, so a call from within them also prevents another
    // round.
    repeat_ = false;
}

void Timer::DelayedExecute(float time, Callback OnComplete) {
    OnComplete_ = std::move(OnComplete);
    RoutineRunner::IStopRoutine(delayedRoutine_);
    RoutineRunner::IStartRoutine(delayedRoutine_, Delay(time));
}

std::shared_ptr<Timer> Timer::DelayedExecuteWithRef(float time, Callback OnComplete) {
    DelayedExecute(time, std::move(OnComplete));
    return Self();
}

void Timer::EndDelayedExecuteTimer() { RoutineRunner::IStopRoutine(delayedRoutine_); }

Routine Timer::Delay(float time) {
    co_await RealSeconds(time);
    Call(OnComplete_);
}

}

#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/routine/Routine.h"
#include "game/common/lifetime/GetterBase.h"

namespace common {

/// Countdowns and delayed calls in real time, which goes on while the app is paused.
///
///     Timer::Get()->DelayedExecute(5, WhileAlive(this, [this] { RunTimer(); }));
class Timer : public GetterBase<Timer> {
public:
    using Callback = std::function<void()>;
    using CallbackWithRef = std::function<void(const std::string&)>;

    /// OnTick runs at once and then in every frame until the time is over. With `repeat` the next round follows. It
    /// takes the place of a running countdown.
    std::shared_ptr<Timer> StartTimer(float time, bool repeat, Callback OnTick, Callback OnComplete);
    std::shared_ptr<Timer> StartTimer(float time, bool repeat, Callback OnTick, CallbackWithRef OnComplete,
                                      std::string refId);
    void EndTimer();

    /// Takes the place of a pending delayed call.
    void DelayedExecute(float time, Callback OnComplete);
    std::shared_ptr<Timer> DelayedExecuteWithRef(float time, Callback OnComplete);
    void EndDelayedExecuteTimer();

private:
    std::shared_ptr<Timer> Self() { return std::static_pointer_cast<Timer>(shared_from_this()); }
    engine::Routine Countdown(float time, std::string refId);
    engine::Routine Delay(float time);

    Callback OnTick_;
    /// One slot for countdowns and delayed calls.
    Callback OnComplete_;
    CallbackWithRef OnCompleteWithRef_;
    engine::Running routine_;
    engine::Running delayedRoutine_;
    bool repeat_ = false;
};

}

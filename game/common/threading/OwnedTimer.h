#pragma once

#include "game/common/threading/Timer.h"

namespace common {

/// A timer in real time that ends with its owner. Starting it ends what it waited for before.
class OwnedTimer {
public:
    OwnedTimer() = default;
    OwnedTimer(const OwnedTimer&) = delete;
    ~OwnedTimer() { End(); }

    void After(float seconds, Timer::Callback call) { Start(seconds, false, std::move(call)); }
    void Every(float seconds, Timer::Callback call) { Start(seconds, true, std::move(call)); }
    void End() {
        if (auto timer = std::exchange(timer_, nullptr)) timer->EndTimer();
    }
    bool WasStarted() const { return timer_ != nullptr; }

private:
    void Start(float seconds, bool repeat, Timer::Callback call) {
        End();
        timer_ = Timer::Get()->StartTimer(seconds, repeat, nullptr, std::move(call));
    }

    std::shared_ptr<Timer> timer_;
};

}

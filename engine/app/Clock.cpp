#include "engine/app/Clock.h"

#include <cmath>

#include "engine/app/App.h"

namespace engine {

Clock& Time() { return App::Current().clock; }

void Clock::Advance(double seconds) {
    ++frame_;
    realTime += seconds;
    unscaledFrameTime_ = static_cast<float>(seconds);
    frameTime_ = static_cast<float>(seconds * timeScale);
    gameTime_ += seconds * timeScale;
    auto passed = std::chrono::microseconds(std::llround(seconds * 1e6));
    utc += passed;
    if (analytics) *analytics += passed.count() / 1000;
}

bool Clock::BeginFixedStep() {
    constexpr double tolerance = 1e-6;
    if (timeScale <= 0 || static_cast<double>(fixedSteps_ + 1) * FixedStep > gameTime_ + tolerance) return false;
    ++fixedSteps_;
    return inFixedStep_ = true;
}

}

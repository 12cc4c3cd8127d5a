/*
 * Moves an app's times forward together once a frame and divides game time into fixed steps.
 */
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
    using std::chrono::floor, std::chrono::milliseconds;
    Utc before = std::exchange(utc, utc + std::chrono::microseconds(std::llround(seconds * 1e6)));
    // The difference of rounded-down times loses no fractions: three frames of 16.667 ms add 16,
    // 17 and 17.
    if (analytics) *analytics += (floor<milliseconds>(utc) - floor<milliseconds>(before)).count();
}

bool Clock::BeginFixedStep() {
    // Summed frame times may fall a hair short of a step, which would otherwise slip into the next
    // frame.
    constexpr double tolerance = 1e-6;
    if (timeScale <= 0 || static_cast<double>(fixedSteps_ + 1) * FixedStep > gameTime_ + tolerance) return false;
    ++fixedSteps_;
    return inFixedStep_ = true;
}

}

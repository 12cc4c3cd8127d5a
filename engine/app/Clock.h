#pragma once

#include <chrono>
#include <cstdint>
#include <optional>

namespace engine {

/// The app's readings of time. `App::Step` moves all of them; tests may also set each one by itself.
class Clock {
public:
    using Utc = std::chrono::sys_time<std::chrono::microseconds>;

    /// How fast game time runs against real time; 0 halts fixed steps and game-time waits.
    float timeScale = 1;
    /// Real seconds since the app's start; goes on while the game is paused.
    double realTime = 0;
    /// The device's clock.
    Utc utc{};
    /// How far local time lies ahead of UTC.
    std::chrono::minutes zone{0};
    /// What the analytics library answers for "now", in milliseconds; none while it isn't there.
    std::optional<int64_t> analytics;

    /// Scaled seconds since the app's start. Inside a fixed step it is that step's time.
    double GameTime() const { return inFixedStep_ ? FixedTime() : gameTime_; }
    /// Scaled seconds of this frame, or of the fixed step inside one.
    float FrameTime() const { return inFixedStep_ ? FixedStep : frameTime_; }
    float UnscaledFrameTime() const { return unscaledFrameTime_; }
    double FixedTime() const { return static_cast<double>(fixedSteps_) * FixedStep; }
    /// Counts the frames; 0 before the first one.
    int64_t Frame() const { return frame_; }

    static constexpr float FixedStep = 0.02f;

private:
    friend class App;
    void Advance(double seconds);
    /// Begins the next fixed step when game time has reached it.
    bool BeginFixedStep();
    void EndFixedStep() { inFixedStep_ = false; }

    double gameTime_ = 0;
    float frameTime_ = 0;
    float unscaledFrameTime_ = 0;
    int64_t fixedSteps_ = 0;
    int64_t frame_ = 0;
    bool inFixedStep_ = false;
};

/// The current app's clock.
Clock& Time();

}

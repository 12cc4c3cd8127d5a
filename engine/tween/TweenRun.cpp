/*
 * Moves one tween through time. Advance counts the delay and hands the rest to Seek, which begins
 * the motion once, finishes the passes that were skipped, applies the current part and tells the
 * callbacks. Callbacks may seek, complete or end the same run, so state is updated before they are
 * called and `ended_` is checked again after them.
 */
#include "engine/tween/TweenRun.h"

#include <limits>

#include "engine/app/App.h"

namespace engine::detail {

namespace {

/// Frames add up to a tween's length only roughly.
constexpr double Tolerance = 1e-6;

}

TweenRun::TweenRun(std::unique_ptr<Motion> motion, double seconds, std::function<float(float)> ease)
    : motion(std::move(motion)),
      seconds(seconds > Tolerance ? seconds : 0),
      ease(std::move(ease)),
      madeIn(Time().Frame()) {}

TweenRun::~TweenRun() = default;

void TweenRun::On(Moment moment, std::function<void()> callback) {
    if (callback) callbacks_[static_cast<int>(moment)].push_back(std::move(callback));
}

double TweenRun::Length() const {
    if (seconds <= 0) return 0;
    return passes < 0 ? std::numeric_limits<double>::infinity() : seconds * passes;
}

void TweenRun::Advance(double passed) {
    if (target.Gone()) End(true);
    if (ended_ || paused) return;
    waited_ += passed;
    if (waited_ < delay - Tolerance) return;
    Seek(std::max(waited_ - delay, 0.0));
    if (time_ >= Length()) End();
}

void TweenRun::Seek(double time) {
    if (target.Gone()) End(true);
    const double length = Length();
    const bool atEnd = time >= length - Tolerance;
    if (atEnd) time = length;
    if (ended_ || time == time_) return;
    // `time_` starts at -1, so a tween of no length still moves forwards to 0 and completes.
    const bool forwards = time > std::exchange(time_, time);
    completed_ = false;

    if (!begun_) {
        begun_ = true;
        if (!Try([&] { motion->Begin(); })) return;
        Call(Moment::Start);
    }
    // With three passes of 0.5 s, time 1.2 gives pass 2 and part 0.4. At the end the last pass is
    // taken directly, as the division would give 3, or divide by zero for a tween of no length.
    const int pass = atEnd ? std::max(passes, 1) - 1 : static_cast<int>((time + Tolerance) / seconds);
    if (forwards) FinishPasses(pass);
    if (ended_) return;
    pass_ = pass;

    Apply(atEnd ? 1 : Clamp01((time - pass * seconds) / seconds));
    Call(Moment::Update);
    if (atEnd && forwards) Finish();
}

/// Once for each arrival, also when a callback on the way jumps to the end.
void TweenRun::Finish() {
    if (std::exchange(completed_, true)) return;
    Call(Moment::StepComplete);
    Call(Moment::Complete);
}

// A long frame can skip passes; each still reaches its end and reports it before the next one
// starts.
void TweenRun::FinishPasses(int before) {
    while (pass_ < before && !ended_) {
        Apply(1);
        Call(Moment::StepComplete);
        ++pass_;
        if (!backAndForth && !ended_) Try([&] { motion->Rewind(); });
    }
}

// `begun_` stays set, so the next pass neither begins the motion again nor repeats the start
// callbacks.
void TweenRun::Rewind() {
    if (time_ < 0 || ended_) return;
    time_ = -1;
    pass_ = 0;
    Try([&] { motion->Rewind(); });
}

void TweenRun::Complete() {
    if (passes > 0) {
        Seek(Length());
        // Does nothing if Seek has already reported the arrival; needed when a callback of that
        // same arrival called Complete, because Seek then returns early.
        Finish();
    }
    End();
}

void TweenRun::End(bool silently) {
    // Set first, so a kill callback that ends the tween again changes nothing.
    if (std::exchange(ended_, true)) return;
    motion->End(silently);
    if (!silently) Call(Moment::Kill);
}

void TweenRun::Release() {
    motion = std::make_unique<NoMotion>();
    // Also breaks the cycle of a callback that holds a handle to its own tween.
    for (auto& callbacks : callbacks_) callbacks.clear();
}

void TweenRun::Call(Moment moment) {
    if (ended_ && moment != Moment::Kill) return;
    auto& callbacks = callbacks_[static_cast<int>(moment)];
    for (size_t i = 0; i < callbacks.size(); ++i) {
        // Called through a copy and by index, since a callback may add others and so move the
        // list's storage.
        auto callback = callbacks[i];
        Guarded("tween", callback);
    }
}

void TweenRun::Apply(double part) {
    if (ended_) return;
    // Turned round before easing: part 0.25 of the second pass is eased as 0.75.
    if (backAndForth && pass_ % 2 == 1) part = 1 - part;
    Try([&] { motion->Apply(ease ? ease(static_cast<float>(part)) : part); });
}

/// What runs into a missing reference has lost its target. Any other failure is logged, once.
bool TweenRun::Try(const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const MissingReference&) {
        End(true);
    } catch (...) {
        LogCaught("tween");
        End();
    }
    return false;
}

}

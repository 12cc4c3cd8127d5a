/*
 * Plays the steps of a sequence by seeking each one to its own part of the common time. Place
 * keeps them sorted by start; Apply compares the new time with the last one and walks the list
 * forwards or backwards, so that steps take effect in the order of the movement. End stops a walk
 * that is still under way.
 */
#include "engine/tween/StepsMotion.h"

#include "engine/tween/TweenRun.h"

namespace engine::detail {

StepsMotion::~StepsMotion() {
    for (Step& step : steps_) step.run->Release();
}

void StepsMotion::Place(double at, std::shared_ptr<TweenRun> step) {
    if (step->passes < 0) step->passes = 1;
    step->isStep = true;
    // The delay becomes part of the place, so `latest` is where the step really starts.
    at += step->delay;
    latest = at;
    length = std::max(length, at + step->Length());
    // Finds the first step that starts later, so steps with equal times stay in the order of
    // adding.
    auto later = std::upper_bound(steps_.begin(), steps_.end(), at, [](double t, const Step& s) { return t < s.at; });
    steps_.insert(later, {at, std::move(step)});
}

void StepsMotion::Apply(double progress) {
    double time = progress * length;
    if (time >= time_)
        Forwards(time);
    else
        Backwards(time);
}

// Callbacks may add steps or end the sequence, so both look at the list anew each time.

void StepsMotion::Forwards(double time) {
    constexpr double tolerance = 1e-5;
    time_ = time;
    for (size_t i = 0; i < steps_.size() && !ended_; ++i) {
        // A copy, since a callback that adds a step may move the elements of the vector while this
        // run is still at work.
        Step step = steps_[i];
        // `progress * length` may fall short of a start by a rounding error; the step then starts
        // anyway, and `max` keeps its time from being negative.
        if (step.at > time + tolerance) break;
        step.run->Seek(std::max(time - step.at, 0.0));
    }
}

void StepsMotion::Backwards(double time) {
    time_ = time;
    for (size_t i = steps_.size(); i-- > 0 && !ended_;) {
        Step step = steps_[i];
        if (step.at > time)
            step.run->Rewind();
        else
            step.run->Seek(time - step.at);
    }
}

// A time before 0 rewinds steps placed at 0 as well, which would otherwise be sought to 0. It also
// makes the next Apply(0) go forwards.
void StepsMotion::Rewind() { Backwards(-1); }

void StepsMotion::End(bool silently) {
    ended_ = true;
    for (size_t i = 0; i < steps_.size(); ++i) {
        auto run = steps_[i].run;
        run->End(silently);
    }
}

}

/*
 * Turns chained calls into settings on one shared run: a setter writes to the run if there is one
 * and returns a copy of the handle, so calls on an empty handle do nothing. Settings take effect
 * when the run is next advanced, while Kill and Complete act at once and may run callbacks inside
 * the call.
 */
#include "engine/tween/TweenHandle.h"

#include "engine/animation/Curve.h"
#include "engine/tween/TweenRun.h"

namespace engine {

using Moment = detail::TweenRun::Moment;

// While `activeClone` is set the copy starts empty, so a cloned object can't steer the original's
// tween. Copy assignment is defaulted and shares the run even then.
TweenHandle::TweenHandle(const TweenHandle& other) : run_(detail::activeClone ? nullptr : other.run_) {}

TweenHandle TweenHandle::Delay(double seconds) const {
    if (run_) run_->delay = seconds;
    return *this;
}

TweenHandle TweenHandle::Ease(enum Ease ease) const {
    if (run_) run_->ease = [ease](float part) { return Eased(ease, part); };
    return *this;
}

TweenHandle TweenHandle::Ease(const Curve& curve) const {
    if (run_) run_->ease = [curve](float part) { return curve.At(part); };
    return *this;
}

TweenHandle TweenHandle::Loop(int passes) const {
    // Zero becomes one pass, as Length() multiplies by this; a negative count is kept and makes
    // the length infinite.
    if (run_) run_->passes = passes ? passes : 1;
    return *this;
}

TweenHandle TweenHandle::BackAndForth(int passes) const {
    if (run_) run_->backAndForth = true;
    return Loop(passes);
}

TweenHandle TweenHandle::Unscaled() const {
    if (run_) run_->unscaled = true;
    return *this;
}

TweenHandle TweenHandle::Snap() const {
    // This lives on the motion, not the run. Release() leaves a NoMotion there instead of null, so
    // the call still works on an ended tween.
    if (run_) run_->motion->snap = true;
    return *this;
}

TweenHandle TweenHandle::Target(const TweenKey& target) const {
    if (run_) run_->target = target;
    return *this;
}

TweenHandle TweenHandle::Id(const TweenKey& id) const {
    if (run_) run_->id = id;
    return *this;
}

TweenHandle TweenHandle::OnStart(std::function<void()> callback) const {
    if (run_) run_->On(Moment::Start, std::move(callback));
    return *this;
}

TweenHandle TweenHandle::OnUpdate(std::function<void()> callback) const {
    if (run_) run_->On(Moment::Update, std::move(callback));
    return *this;
}

TweenHandle TweenHandle::OnStepComplete(std::function<void()> callback) const {
    if (run_) run_->On(Moment::StepComplete, std::move(callback));
    return *this;
}

TweenHandle TweenHandle::OnComplete(std::function<void()> callback) const {
    if (run_) run_->On(Moment::Complete, std::move(callback));
    return *this;
}

TweenHandle TweenHandle::OnKill(std::function<void()> callback) const {
    if (run_) run_->On(Moment::Kill, std::move(callback));
    return *this;
}

void TweenHandle::Kill() const {
    // The local share keeps the run alive while its callbacks work, even if one of them clears
    // this handle.
    if (auto run = run_) run->End();
}

void TweenHandle::Complete() const {
    if (auto run = run_) run->Complete();
}

void TweenHandle::Pause() const {
    if (run_) run_->paused = true;
}

void TweenHandle::Resume() const {
    if (run_) run_->paused = false;
}

bool TweenHandle::Active() const { return run_ && !run_->Ended(); }

TweenWait::TweenWait(const TweenHandle& tween) : ConditionWait{[tween] { return !tween; }, nullptr}, ready(!tween) {}

}

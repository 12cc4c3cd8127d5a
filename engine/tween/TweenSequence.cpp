/*
 * Builds a sequence as a single run whose motion holds the steps. Append, Join and the calls work
 * out a start time from `length` or `latest`, and all but the interval go through Place, which
 * copies the new length to the run. Returned sequences share that run.
 */
#include "engine/tween/TweenSequence.h"

#include "engine/tween/StepsMotion.h"
#include "engine/tween/TweenRun.h"
#include "engine/tween/Tweens.h"

namespace engine {

namespace {

// Null for an empty handle and also after Release(), which swaps the motion; adding steps then
// does nothing.
detail::StepsMotion* StepsOf(const std::shared_ptr<detail::TweenRun>& run) {
    return run ? dynamic_cast<detail::StepsMotion*>(run->motion.get()) : nullptr;
}

}

TweenSequence::TweenSequence() : TweenHandle(detail::Tweens::Launch(std::make_unique<detail::StepsMotion>(), 0)) {}

TweenSequence TweenSequence::Place(double at, const std::shared_ptr<detail::TweenRun>& step) const {
    auto* steps = StepsOf(run_);
    // A step that has ended or already belongs to a sequence is ignored.
    if (!steps || !step || step->Ended() || step->isStep) return *this;
    steps->Place(at, step);
    run_->seconds = steps->length;
    return *this;
}

TweenSequence TweenSequence::Append(const TweenHandle& step) const {
    auto* steps = StepsOf(run_);
    return steps ? Insert(steps->length, step) : *this;
}

TweenSequence TweenSequence::Join(const TweenHandle& step) const {
    auto* steps = StepsOf(run_);
    return steps ? Insert(steps->latest, step) : *this;
}

TweenSequence TweenSequence::Insert(double at, const TweenHandle& step) const { return Place(at, step.run_); }

TweenSequence TweenSequence::AppendInterval(double seconds) const {
    if (auto* steps = StepsOf(run_)) {
        // Taken before the length grows: with length 0.4 and an interval of 0.5, a Join starts at
        // 0.4 and an Append at 0.9.
        steps->latest = steps->length;
        run_->seconds = steps->length += seconds;
    }
    return *this;
}

TweenSequence TweenSequence::AppendCall(std::function<void()> callback) const {
    auto* steps = StepsOf(run_);
    return steps ? InsertCall(steps->length, std::move(callback)) : *this;
}

TweenSequence TweenSequence::InsertCall(double at, std::function<void()> callback) const {
    // Made without Launch, so only the sequence moves it. Having no length, it completes as soon
    // as it is sought forwards.
    auto step = std::make_shared<detail::TweenRun>(std::make_unique<detail::NoMotion>(), 0, nullptr);
    step->On(detail::TweenRun::Moment::Complete, std::move(callback));
    return Place(at, step);
}

}

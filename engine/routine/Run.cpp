/*
 * Drives a started routine as a chain of coroutines linked by `caller`. `Advance` resumes the
 * innermost one until a wait calls `WaitFor`; the frame pass then asks `Due` and advances again.
 * `Unwind` leaves coroutines that have ended or lost their object. `End` destroys the chain and
 * advances the runs that waited for this one.
 */
#include "engine/routine/Run.h"

#include "engine/app/App.h"
#include "engine/object/CloneMap.h"
#include "engine/routine/Routines.h"
#include "engine/routine/Waits.h"

namespace engine {

namespace detail {

void EnterInner(PromiseBase& caller, PromiseBase& inner) {
    inner.caller = &caller;
    inner.run = caller.run;
    caller.run->Enter(inner);
}

void ThrowAbandoned() { throw MissingReference("routine's object"); }

Run::Run(Routine routine) : routine_(std::move(routine)), innermost_(routine_.Promise()) { innermost_->run = this; }

Run::~Run() = default;

void Run::WaitFor(bool (*due)(void*), void* wait, bool endOfFrame) {
    App& app = App::Current();
    due_ = due;
    wait_ = wait;
    endOfFrame_ = endOfFrame;
    // A wait met in frame 7 is first asked in frame 8, even when its time is already up.
    fromFrame_ = endOfFrame ? app.Persistent().NextFrameEnd() : app.clock.Frame() + 1;
    waiting_ = true;
}

void Run::WaitFor(Run& other) {
    // Without a condition `Due` stays false, so the other run's `End` does the waking.
    due_ = nullptr;
    waiting_ = true;
    other.waiters_.push_back(shared_from_this());
}

bool Run::Due(int64_t frame, bool endOfFrame) {
    if (ended_ || !waiting_ || advancing_ || !due_ || endOfFrame != endOfFrame_ || frame < fromFrame_) return false;
    // The condition may stop this very run. `End` is then held back until the call returns, as it
    // destroys the wait being asked.
    advancing_ = true;
    bool due = due_(wait_);
    advancing_ = false;
    if (stopping_) End();
    return due && !ended_;
}

bool Run::Orphaned() const {
    for (const PromiseBase* promise = innermost_; promise && !ended_; promise = promise->caller)
        if (promise->isMethod && !promise->self) return true;
    return false;
}

bool Run::Unwind() {
    // The outermost coroutine without its object decides. If A awaits B, B awaits C and B's object
    // is gone, both B and C are left and A goes on.
    for (PromiseBase* promise = innermost_; promise; promise = promise->caller)
        if (promise->isMethod && !promise->self) innermost_ = promise->caller;
    while (innermost_ && innermost_->handle.done()) {
        // Inner failures are rethrown in their caller by `await_resume`; only the outermost one
        // becomes the run's own.
        if (!innermost_->caller) failure_ = innermost_->failure;
        innermost_ = innermost_->caller;
    }
    return innermost_ != nullptr;
}

void Run::Advance() {
    if (advancing_ || ended_) return;
    auto keep = shared_from_this();
    advancing_ = true;
    waiting_ = false;
    // When an awaited coroutine ends without a wait, its caller goes on in the same frame.
    while (!stopping_ && !waiting_ && Unwind()) {
        innermost_->handle.resume();
    }
    advancing_ = false;
    if (stopping_ || !waiting_) End();
}

void Run::Stop() {
    stopping_ = true;
    if (!advancing_) End();
}

void Run::End() {
    if (ended_) return;
    ended_ = true;
    auto keep = shared_from_this();
    routine_ = Routine();
    auto waiters = std::move(waiters_);
    // Reported here only when nobody waits; otherwise each waiter rethrows it on resuming.
    if (failure_ && waiters.empty()) Guarded("routine", [&] { std::rethrow_exception(failure_); });
    for (auto& waiter : waiters) waiter->Advance();
}

void Await(PromiseBase& promise, bool (*due)(void*), void* wait, bool endOfFrame) {
    promise.run->WaitFor(due, wait, endOfFrame);
}

bool TimeWait::Due(void* self) {
    constexpr double tolerance = 1e-6;
    auto& wait = *static_cast<TimeWait*>(self);
    return (wait.real ? Time().realTime : Time().GameTime()) >= wait.until - tolerance;
}

}

detail::TimeWait Seconds(double seconds) { return {Time().GameTime() + seconds, false}; }
detail::TimeWait RealSeconds(double seconds) { return {Time().realTime + seconds, true}; }

Running::Running(const Running& other) : run_(detail::activeClone ? nullptr : other.run_) {}

void Running::Stop() {
    if (run_) run_->Stop();
}

bool Running::Active() const { return run_ && !run_->Ended(); }

bool RunningWait::await_ready() const { return !running.Active(); }
void RunningWait::Suspend(detail::PromiseBase& promise) const { promise.run->WaitFor(*running.run_); }
void RunningWait::await_resume() const {
    if (running.run_ && running.run_->Failure()) std::rethrow_exception(running.run_->Failure());
}

}

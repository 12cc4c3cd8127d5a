#pragma once

#include <coroutine>
#include <exception>
#include <utility>

#include "engine/routine/Routine.h"

namespace engine {

namespace detail {

void Await(PromiseBase& promise, bool (*due)(void*), void* wait, bool endOfFrame);

struct FrameWait {
    bool endOfFrame;

    bool await_ready() const { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> routine) {
        Await(routine.promise(), [](void*) { return true; }, nullptr, endOfFrame);
    }
    void await_resume() const {}
};

struct TimeWait {
    double until;
    bool real;

    static bool Due(void* wait);
    bool await_ready() const { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> routine) {
        Await(routine.promise(), &Due, this, false);
    }
    void await_resume() const {}
};

template <class F>
struct ConditionWait {
    F condition;
    std::exception_ptr failure;

    static bool Due(void* self) {
        auto& wait = *static_cast<ConditionWait*>(self);
        try {
            return wait.condition();
        } catch (...) {
            wait.failure = std::current_exception();
            return true;
        }
    }
    bool await_ready() const { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> routine) {
        Await(routine.promise(), &Due, this, false);
    }
    void await_resume() const {
        if (failure) std::rethrow_exception(failure);
    }
};

}

inline detail::FrameWait NextFrame() { return {false}; }
inline detail::FrameWait EndOfFrame() { return {true}; }

/// Game time: stands still while the time scale is 0. With 0 seconds it waits for the next frame.
detail::TimeWait Seconds(double seconds);
/// Real time.
detail::TimeWait RealSeconds(double seconds);

/// Asked once a frame, from the next frame on.
template <class F>
detail::ConditionWait<F> Until(F condition) {
    return {std::move(condition), nullptr};
}

/// `co_await running`: to its end; an empty handle counts as ended. What it threw arrives here.
struct RunningWait {
    Running running;

    bool await_ready() const;
    template <class P>
    void await_suspend(std::coroutine_handle<P> routine) {
        Suspend(routine.promise());
    }
    void await_resume() const;

private:
    void Suspend(detail::PromiseBase& promise) const;
};
inline RunningWait operator co_await(Running running) { return {std::move(running)}; }

}

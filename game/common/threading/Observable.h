#pragma once

#include <memory>
#include <mutex>

#include "engine/event/Event.h"
#include "game/common/threading/MainThreadDispatcher.h"

namespace common {

/// A value that changes at once, on any thread, and is announced on the main thread in the next frame. Every set is
/// announced, the first value and an unchanged one too.
template <class T>
class Observable {
public:
    Observable() : Observable(T()) {}
    explicit Observable(T value) : state_(std::make_shared<State>()) { SetValue(std::move(value)); }
    Observable(const Observable&) = delete;

    T Value() const {
        std::lock_guard lock(state_->mutex);
        return state_->value;
    }
    void SetValue(T value) {
        {
            std::lock_guard lock(state_->mutex);
            state_->value = value;
        }
        MainThreadDispatcher::AddJob([state = state_, value = std::move(value)] { state->changed(value); });
    }

    engine::Event<T>& OnChangedEvent() const { return state_->changed; }

private:
    /// Outlives the observable while an announcement is under way.
    struct State {
        mutable std::mutex mutex;
        T value{};
        engine::Event<T> changed;
    };
    std::shared_ptr<State> state_;
};

}

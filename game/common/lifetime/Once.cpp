#include "game/common/lifetime/Once.h"

#include <utility>

namespace common {

struct Once::State {
    std::function<void()> callback;

    // Not at once: its owner is half destroyed, and the app may be ending.
    ~State() {
        if (engine::App* app = engine::App::Find(); app && callback) app->jobs.Post(std::move(callback));
    }
};

Once::Once(std::function<void()> callback) : state_(std::make_shared<State>()) {
    state_->callback = std::move(callback);
}

void Once::operator()() const {
    if (IsPending()) std::exchange(state_->callback, nullptr)();
}

bool Once::IsPending() const { return state_ && state_->callback; }

}

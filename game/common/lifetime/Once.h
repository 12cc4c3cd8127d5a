#pragma once

#include <functional>
#include <memory>

namespace common {

/// A callback that runs exactly once, for callers who wait for it. Copies share it. When the last copy goes without
/// having been called, as with a popup that is destroyed, it runs in the next frame.
///
///     Once done(std::move(onComplete));
///     popup->onClosed = done;
class Once {
public:
    Once() = default;
    explicit Once(std::function<void()> callback);

    void operator()() const;
    bool IsPending() const;

private:
    struct State;
    std::shared_ptr<State> state_;
};

}

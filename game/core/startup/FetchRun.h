#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace splash {

/// Counts the answers of fetches that run side by side; copies share the count. The first answer that isn't 200 ends
/// the run with its popup, and later ones are ignored. Without a network the run is abandoned: it never reports, and
/// the player is offered the retry.
class FetchRun {
public:
    FetchRun(int count, std::function<void()> retry, std::function<void(bool succeeded)> onEnd);

    void HandleStatusCode(int64_t statusCode) const;
    void operator()(int64_t statusCode) const { HandleStatusCode(statusCode); }

private:
    struct State;
    std::shared_ptr<State> state_;
};

}

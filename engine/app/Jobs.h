#pragma once

#include <deque>
#include <functional>
#include <mutex>

namespace engine {

/// Work that any thread hands to an app's main thread. First in, first out; what a job posts runs in the same frame.
class Jobs {
public:
    void Post(std::function<void()> job);

private:
    friend class App;
    void Run();

    std::mutex mutex_;
    std::deque<std::function<void()>> waiting_;
};

}

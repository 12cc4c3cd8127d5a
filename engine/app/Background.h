#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/app/Global.h"

namespace engine {

/// Work that would hold up a frame, such as unpacking pictures: a thread of its own does one piece after the other.
class Background {
public:
    /// The work may use nothing of the app. `onDone` runs on the main thread, in the order of these calls.
    void Do(std::function<void()> work, std::function<void()> onDone);
    /// Some `onDone` is still to run.
    bool IsBusy() const { return underWay_ > 0; }

    /// All is done inside the call, so that every run of a test is the same.
    bool atOnce = false;

    static inline Global<Background> Current;

private:
    struct Piece {
        std::function<void()> work, onDone;
    };
    void Run(const std::stop_token& stop);

    int underWay_ = 0;
    std::mutex mutex_;
    std::condition_variable_any added_;
    std::deque<Piece> waiting_;
    std::jthread thread_; // ends before what it uses
};

}

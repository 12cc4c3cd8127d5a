#pragma once

#include <memory>
#include <vector>

#include "engine/routine/Routine.h"

namespace engine {

class SceneObject;

namespace detail {

/// One started routine with the coroutines it awaits.
class Run : public std::enable_shared_from_this<Run> {
public:
    explicit Run(Routine routine);
    ~Run();

    /// On to the next wait, or to the end.
    void Advance();
    void Stop();
    bool Ended() const { return ended_; }

    /// Called by a wait: `due` is asked once a frame from the next frame on, or at the end of a frame.
    void WaitFor(bool (*due)(void*), void* wait, bool endOfFrame);
    /// Sleeps until the other one ends.
    void WaitFor(Run& other);
    bool Due(int64_t frame, bool endOfFrame);
    /// Belongs to an object that was destroyed.
    bool Orphaned() const;

    void Enter(PromiseBase& inner) { innermost_ = &inner; }
    std::exception_ptr Failure() const { return failure_; }

private:
    /// Leaves the coroutines that have ended or whose object is gone. False when none is left.
    bool Unwind();
    void End();

    Routine routine_;
    PromiseBase* innermost_;
    std::vector<std::shared_ptr<Run>> waiters_;
    std::exception_ptr failure_;

    bool (*due_)(void*) = nullptr;
    void* wait_ = nullptr;
    int64_t fromFrame_ = 0;
    bool endOfFrame_ = false;

    bool waiting_ = false;
    bool advancing_ = false;
    bool stopping_ = false;
    bool ended_ = false;
};

}

}

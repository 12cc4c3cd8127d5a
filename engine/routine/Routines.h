#pragma once

#include <memory>
#include <vector>

#include "engine/routine/Routine.h"

namespace engine {

/// Takes all of an app's routines on, frame by frame, in the order in which they were started.
class Routines {
public:
    /// Runs it to its first wait. The handle is stored before that.
    void Start(Running& handle, Routine routine);

    void Frame() { AdvanceDue(false); }
    void EndOfFrame();
    void StopAll();
    /// Ends what belongs to destroyed objects, before their memory goes.
    void StopOrphans();
    size_t Count() const { return runs_.size(); }

    /// The first frame whose end is still to come.
    int64_t NextFrameEnd() const;

private:
    void AdvanceDue(bool endOfFrame);

    std::vector<std::shared_ptr<detail::Run>> runs_;
    bool advancing_ = false;
    int64_t endedFrame_ = 0;
};

/// Goes on across scenes, but a method still ends with its object.
Running StartPersistent(Routine routine);
void StartPersistent(Running& handle, Routine routine);

}

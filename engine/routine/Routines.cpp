/*
 * Holds the started runs and advances those that are due, once in `Frame` and once at the frame's
 * end. A run that ends stays in the list until the pass is over. Stopping and orphan checks work
 * on the same list.
 */
#include "engine/routine/Routines.h"

#include "engine/app/App.h"
#include "engine/routine/Run.h"

namespace engine {

void Routines::Start(Running& handle, Routine routine) {
    if (!routine) {
        handle = Running();
        return;
    }
    auto run = std::make_shared<detail::Run>(std::move(routine));
    runs_.push_back(run);
    handle = Running(run);
    run->Advance();
}

void Routines::AdvanceDue(bool endOfFrame) {
    int64_t frame = Time().Frame();
    // Routines started during the pass have already run to their first wait, so they are not asked
    // in it.
    size_t count = runs_.size();
    for (size_t i = 0; i < count; ++i) {
        auto run = runs_[i];
        if (run->Due(frame, endOfFrame)) run->Advance();
    }
    std::erase_if(runs_, [](const auto& run) { return run->Ended(); });
}

void Routines::EndOfFrame() {
    // Set before the pass: a routine that waits for the frame's end again within it gets the next
    // frame's.
    endedFrame_ = Time().Frame();
    AdvanceDue(true);
}

int64_t Routines::NextFrameEnd() const { return endedFrame_ + 1; }

void Routines::StopAll() {
    while (!runs_.empty()) {
        auto runs = std::move(runs_);
        runs_.clear();
        for (auto& run : runs) run->Stop();
    }
}

void Routines::StopOrphans() {
    for (size_t i = 0; i < runs_.size(); ++i)
        if (auto run = runs_[i]; run->Orphaned()) run->Advance();
}

void StartPersistent(Running& handle, Routine routine) {
    App::Current().Persistent().Start(handle, std::move(routine));
}

Running StartPersistent(Routine routine) {
    Running handle;
    StartPersistent(handle, std::move(routine));
    return handle;
}

}

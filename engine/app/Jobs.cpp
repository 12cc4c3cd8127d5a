#include "engine/app/Jobs.h"

#include "engine/app/ErrorLog.h"

namespace engine {

namespace {

/// Whose jobs run on this thread, and how many of the first ones still do so in this frame.
struct Turn {
    Jobs* jobs = nullptr;
    size_t due = 0;
};
thread_local Turn turn;

}

void Jobs::Post(std::function<void()> job) {
    std::lock_guard lock(mutex_);
    bool isFromJob = turn.jobs == this;
    size_t place = isFromJob ? std::min(turn.due++, waiting_.size()) : waiting_.size();
    waiting_.insert(waiting_.begin() + ptrdiff_t(place), std::move(job));
}

// Only those that are there: whoever posts without a pause would keep the frame from ending.
void Jobs::Run() {
    Turn outer = turn;
    {
        std::lock_guard lock(mutex_);
        turn = {this, waiting_.size()};
    }
    while (true) {
        std::function<void()> job;
        {
            std::lock_guard lock(mutex_);
            if (turn.due == 0 || waiting_.empty()) break; // a job may have run the others, or closed the app
            --turn.due;
            job = std::move(waiting_.front());
            waiting_.pop_front();
        }
        Guarded("job", job);
    }
    turn = outer;
}

}

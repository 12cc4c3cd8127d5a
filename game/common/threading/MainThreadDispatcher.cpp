#include "game/common/threading/MainThreadDispatcher.h"

#include <deque>

namespace common {

namespace {

/// Lies outside the component: other threads go on posting while the app starts over and the component is gone.
struct JobQueue {
    std::mutex mutex;
    std::deque<std::function<void()>> jobs;

    bool Take(std::function<void()>& job) {
        std::lock_guard lock(mutex);
        if (jobs.empty()) return false;
        job = std::move(jobs.front());
        jobs.pop_front();
        return true;
    }
};

Global<JobQueue> queue;

}

void MainThreadDispatcher::AddJob(std::function<void()> newJob) {
    {
        std::lock_guard lock(queue->mutex);
        queue->jobs.push_back(std::move(newJob));
    }
    if (engine::detail::isWorkerThread)
        App::Current().jobs.Post([] { Instance(); });
    else
        Instance();
}

void MainThreadDispatcher::OnFrame() {
    std::function<void()> job;
    while (queue->Take(job))
        if (job) job();
}

}

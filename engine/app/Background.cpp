/*
 * Passes queued work to one worker thread, started with the first piece, and returns each `onDone`
 * to the app as a job.
 */
#include "engine/app/Background.h"

#include "engine/app/App.h"

namespace engine {

void Background::Do(std::function<void()> work, std::function<void()> onDone) {
    if (atOnce) {
        // As on the thread, a failure is logged and `onDone` runs all the same.
        Guarded("background", work);
        return onDone();
    }
    ++underWay_;
    auto deliver = [this, onDone = std::move(onDone)] {
        // Counted down within the job, so the worker never touches the counter.
        --underWay_;
        onDone();
    };
    std::lock_guard lock(mutex_);
    waiting_.push_back({std::move(work), std::move(deliver)});
    if (!thread_.joinable()) thread_ = App::Current().StartThread([this](const std::stop_token& stop) { Run(stop); });
    added_.notify_one();
}

void Background::Run(const std::stop_token& stop) {
    while (true) {
        std::unique_lock lock(mutex_);
        // A stop ends the loop even with pieces waiting; those are dropped.
        if (!added_.wait(lock, stop, [this] { return !waiting_.empty(); }) || stop.stop_requested()) return;
        Piece piece = std::move(waiting_.front());
        waiting_.pop_front();
        lock.unlock();
        Guarded("background", piece.work);
        App::Current().jobs.Post(std::move(piece.onDone));
    }
}

}

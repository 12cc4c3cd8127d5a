#include "engine/app/Jobs.h"

#include "engine/app/ErrorLog.h"

namespace engine {

void Jobs::Post(std::function<void()> job) {
    std::lock_guard lock(mutex_);
    waiting_.push_back(std::move(job));
}

void Jobs::Run() {
    while (true) {
        std::function<void()> job;
        {
            std::lock_guard lock(mutex_);
            if (waiting_.empty()) return;
            job = std::move(waiting_.front());
            waiting_.pop_front();
        }
        Guarded("job", job);
    }
}

}

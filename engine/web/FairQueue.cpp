/*
 * Shares one thread's time among senders. Add puts work into a line per sender; Run picks the line
 * with the lowest sum of time had and expected next duration, runs its oldest work and charges the
 * measured time to it.
 */
#include "engine/web/FairQueue.h"

#include <ctime>

#include <algorithm>

#include "engine/app/ErrorLog.h"

namespace engine {

std::chrono::nanoseconds FairQueue::TimeOfThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

void FairQueue::Add(const std::string& sender, std::function<void()> work) {
    constexpr size_t MostKnown = 10'000;
    // Lines with work stay, and erasing from a map leaves the pointers in waiting_ valid.
    if (lines_.size() > MostKnown) std::erase_if(lines_, [](const auto& entry) { return entry.second.work.empty(); });
    Line& line = lines_[sender];
    if (line.work.empty()) {
        // Someone back with 5 ms while the share is 40 ms starts at 40.
        line.had = std::max(line.had, share_);
        waiting_.push_back(&line);
    }
    line.work.push_back(std::move(work));
}

void FairQueue::Run(std::chrono::milliseconds time) {
    auto end = std::chrono::steady_clock::now() + time;
    while (!waiting_.empty() && std::chrono::steady_clock::now() < end) {
        // 12 ms had plus 1 expected goes before 10 plus 5.
        auto first = std::ranges::min_element(
            waiting_, {}, [this](const Line* line) { return line->had + line->last.value_or(lastOfNew_); });
        Line& line = **first;
        auto asking = static_cast<int64_t>(waiting_.size());
        std::function<void()> work = std::move(line.work.front());
        line.work.pop_front();
        // Done before the work runs, as that may call Add and change waiting_.
        if (line.work.empty()) waiting_.erase(first);
        auto before = computed_();
        Guarded("queue", work);
        auto took = computed_() - before;
        if (!line.last) lastOfNew_ = took;
        line.last = took;
        line.had += took;
        // 12 ms with four waiting, this sender included, raises the share by 3.
        share_ += took / asking;
    }
}

}

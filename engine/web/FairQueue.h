#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// Work that many ask of one thread. Each of them gets an equal share of its time, and who asks for little goes first:
/// so nobody, nor a hundred at once, can hold up the others. What one of them asks for is done in its order.
class FairQueue {
public:
    /// What this thread has computed. By the wall clock a quick answer would seem slow whenever the machine is busy.
    static std::chrono::nanoseconds TimeOfThread();

    explicit FairQueue(std::function<std::chrono::nanoseconds()> computed = TimeOfThread)
        : computed_(std::move(computed)) {}
    void Add(const std::string& sender, std::function<void()> work);
    /// As much as can begin within this time.
    void Run(std::chrono::milliseconds time);

private:
    struct Line {
        std::deque<std::function<void()>> work;
        /// The time that he has had.
        std::chrono::nanoseconds had{};
        /// What his last work took, as the next one is likely to; none for who is new.
        std::optional<std::chrono::nanoseconds> last;
    };

    std::function<std::chrono::nanoseconds()> computed_;
    std::map<std::string, Line> lines_;
    /// Those with work.
    std::vector<Line*> waiting_;
    /// What somebody would have had who has always waited. Nobody saves it up for later.
    std::chrono::nanoseconds share_{};
    /// What the first work of the last new one took.
    std::chrono::nanoseconds lastOfNew_{};
};

}

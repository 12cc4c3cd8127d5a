/*
 * Counts loads under way with tickets that count up when made and down once, by call or
 * destruction.
 */
#include "game/common/threading/LoadBarrier.h"

namespace common {

namespace {

struct Ticket {
    explicit Ticket(std::shared_ptr<int> count) : underWay(std::move(count)) { ++*underWay; }
    Ticket(const Ticket&) = delete;
    ~Ticket() { Return(); }

    void Return() {
        if (auto count = std::exchange(underWay, nullptr)) --*count;
    }

    std::shared_ptr<int> underWay;
};

Routine UntilNone(std::shared_ptr<int> underWay) {
    // The condition holds the count itself, so waiting goes on even if the barrier is gone.
    if (*underWay > 0) co_await Until([underWay] { return *underWay == 0; });
}

}

std::function<void()> LoadBarrier::Expect() {
    // Copies of the answer share one ticket, so together they count down only once.
    return [ticket = std::make_shared<Ticket>(underWay_)] { ticket->Return(); };
}

Routine LoadBarrier::Wait() const { return UntilNone(underWay_); }

}

#pragma once

#include <chrono>
#include <thread>

/// Takes steps until something has happened on another thread or over a real socket. False after a minute.
template <class Step, class Condition>
[[nodiscard]] bool WaitFor(Step step, Condition condition) {
    auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    for (step(); !condition(); step()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::microseconds(300));
    }
    return true;
}

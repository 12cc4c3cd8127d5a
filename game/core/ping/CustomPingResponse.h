#pragma once

#include <atomic>
#include <cstdint>

namespace core {

/// The result of a series of pings, filled in on another thread: first `time`, then `done`.
struct CustomPingResponse {
    std::atomic<bool> done = false;
    /// The average of the answered pings in milliseconds; -1 without any.
    std::atomic<int32_t> time = -1;
};

}

#pragma once

#include <deque>
#include <mutex>
#include <vector>

#include "engine/app/ErrorLog.h"
#include "game/Namespaces.h"

namespace core {

/// Keeps the newest entries of the app's log. Any thread may add some.
class LogCapture {
public:
    static constexpr size_t MostBytes = 4'000'000;

    void Add(const LogEntry& entry);
    /// Oldest first.
    std::vector<LogEntry> Entries() const;

private:
    mutable std::mutex mutex_;
    std::deque<LogEntry> entries_;
    size_t bytes_ = 0;
};

}

/*
 * Guards the entries and their byte count with one mutex; Add drops the oldest until the total
 * fits, even a lone entry above the limit.
 */
#include "game/core/utilities/LogCapture.h"

namespace core {

namespace {
size_t SizeOf(const LogEntry& entry) { return sizeof(LogEntry) + entry.text.size() + entry.stack.size(); }
}

void LogCapture::Add(const LogEntry& entry) {
    std::lock_guard lock(mutex_);
    entries_.push_back(entry);
    bytes_ += SizeOf(entry);
    for (; bytes_ > MostBytes; entries_.pop_front()) bytes_ -= SizeOf(entries_.front());
}

std::vector<LogEntry> LogCapture::Entries() const {
    std::lock_guard lock(mutex_);
    return {entries_.begin(), entries_.end()};
}

}

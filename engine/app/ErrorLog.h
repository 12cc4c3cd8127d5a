#pragma once

#include <fmt/format.h>

#include <chrono>
#include <exception>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>

#include "engine/event/Event.h"

namespace engine {

enum class LogType { Log, Warning, Error, Exception, Assert, Critical };

struct LogEntry {
    LogType type = LogType::Log;
    std::string text;
    /// Where it was written from; empty for plain lines.
    std::string stack;
    std::chrono::sys_time<std::chrono::microseconds> utc{};
};

/// The engine's own log: failures caught at its boundaries and lines written past the game's logger.
class ErrorLog {
public:
    void Write(LogType type, std::string text);

    /// Raised on the thread that wrote the line.
    Event<const LogEntry&> OnEntry;
    /// Lines also go to standard error, unless this is off.
    bool echo = true;
};

/// The current app's log. Without an app the line goes to standard error.
void WriteLog(LogType type, std::string text);

/// Logs the exception that is being handled; `where` says whose work failed.
void LogCaught(std::string_view where);

template <class... Args>
void LogLine(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogType::Log, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogType::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogType::Error, fmt::format(text, std::forward<Args>(args)...));
}

/// Runs a callback at the engine's boundary: what it throws is logged, and the engine goes on.
template <class F>
bool Guarded(std::string_view where, F&& work) {
    try {
        work();
        return true;
    } catch (...) {
        LogCaught(where);
        return false;
    }
}

}

/*
 * Turns lines and caught exceptions into entries, echoes them to standard error and tells the
 * log's listeners. WriteLog goes to the current app's log if there is one, and failures from
 * Guarded arrive through LogCaught.
 */
#include "engine/app/ErrorLog.h"

#include <cstdio>

#include "engine/app/App.h"
#include "engine/app/StackText.h"

namespace engine {

namespace {

// In the order of LogType, whose values are the indices here.
constexpr std::string_view typeNames[] = {"log", "warning", "error", "exception", "assert", "critical"};

void Echo(const LogEntry& entry) {
    std::string line = fmt::format("[engine {}] {}\n", typeNames[static_cast<int>(entry.type)], entry.text);
    std::fwrite(line.data(), 1, line.size(), stderr);
}

/// The app's clock belongs to the main thread.
Clock::Utc Now() {
    if (!detail::isWorkerThread) return Time().utc;
    return std::chrono::time_point_cast<std::chrono::microseconds>(std::chrono::system_clock::now());
}

}

void ErrorLog::Write(LogType type, std::string text) {
    // What a listener writes, or fails at, is only echoed: it would come back to him for ever.
    static thread_local const ErrorLog* telling = nullptr;
    LogEntry entry{type, std::move(text), {}, Now()};
    // Compared with this log alone, so a listener that writes to another app's log is still heard
    // there.
    bool isHeard = telling != this && OnEntry.HasListeners();
    // Gathered just for listeners, since Echo doesn't print it.
    if (type != LogType::Log && isHeard) entry.stack = StackText();
    if (echo) Echo(entry);
    if (!isHeard) return;
    const ErrorLog* before = std::exchange(telling, this);
    OnEntry(entry);
    telling = before;
}

void WriteLog(LogType type, std::string text) {
    if (App* app = App::Find())
        app->log.Write(type, std::move(text));
    else
        Echo({type, std::move(text), {}, {}});
}

void LogCaught(std::string_view where) {
    try {
        // Throws the exception being handled once more to learn its type. Call this only from
        // within a catch block: with no exception in hand, `throw;` ends the process.
        throw;
    } catch (const std::exception& error) {
        WriteLog(LogType::Exception, fmt::format("{}: {}", where, error.what()));
    } catch (...) {
        WriteLog(LogType::Exception, fmt::format("{}: unknown failure", where));
    }
}

}

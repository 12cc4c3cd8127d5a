#include "engine/app/ErrorLog.h"

#include <execinfo.h>

#include <cstdio>
#include <cstdlib>

#include "engine/app/App.h"

namespace engine {

namespace {

constexpr std::string_view typeNames[] = {"log", "warning", "error", "exception", "assert", "critical"};

std::string StackText() {
    void* frames[16];
    int count = backtrace(frames, 16);
    char** names = backtrace_symbols(frames, count);
    std::string text;
    for (int i = 2; names && i < count; ++i) text.append(names[i]).append("\n");
    std::free(names);
    return text;
}

void Echo(const LogEntry& entry) {
    std::string line = fmt::format("[engine {}] {}\n", typeNames[static_cast<int>(entry.type)], entry.text);
    std::fwrite(line.data(), 1, line.size(), stderr);
}

}

void ErrorLog::Write(LogType type, std::string text) {
    LogEntry entry{type, std::move(text), {}, App::Current().clock.utc};
    if (type != LogType::Log && OnEntry.HasListeners()) entry.stack = StackText();
    if (echo) Echo(entry);
    OnEntry(entry);
}

void WriteLog(LogType type, std::string text) {
    if (App* app = App::Find())
        app->log.Write(type, std::move(text));
    else
        Echo({type, std::move(text), {}, {}});
}

void LogCaught(std::string_view where) {
    try {
        throw;
    } catch (const std::exception& error) {
        WriteLog(LogType::Exception, fmt::format("{}: {}", where, error.what()));
    } catch (...) {
        WriteLog(LogType::Exception, fmt::format("{}: unknown failure", where));
    }
}

}

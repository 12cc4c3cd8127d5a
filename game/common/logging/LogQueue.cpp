#include "game/common/logging/LogQueue.h"

#include "engine/app/StackText.h"

namespace common {

namespace {

/// In any case. A match server asks it for thousands of lines a second.
bool TellsOfException(std::string_view text) {
    constexpr std::string_view word = "exception";
    auto isSame = [](char a, char b) { return (a | 32) == b; };
    return std::search(text.begin(), text.end(), word.begin(), word.end(), isSame) != text.end();
}

}

void LogQueue::Add(CustomLogger::LogType type, std::string_view text) {
    bool withStack =
        type != CustomLogger::LogType::Log || *CustomLogger::EnableStackTraceForInfoLog || TellsOfException(text);
    std::string data = withStack ? fmt::format("{}\n{}", text, StackText()) : fmt::format("{} ", text);
    std::lock_guard lock(mutex_);
    lines_.push_back({type, std::move(data)});
}

std::vector<LogQueue::LogInfo> LogQueue::Take() {
    std::lock_guard lock(mutex_);
    return std::exchange(lines_, {});
}

}

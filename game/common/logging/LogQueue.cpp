#include "game/common/logging/LogQueue.h"

#include "engine/app/StackText.h"
#include "engine/text/Strings.h"

namespace common {

void LogQueue::Add(CustomLogger::LogType type, std::string_view text) {
    bool withStack = type != CustomLogger::LogType::Log || *CustomLogger::EnableStackTraceForInfoLog ||
                     Contains(ToLower(text), "exception");
    std::string data = withStack ? fmt::format("{}\n{}", text, StackText()) : fmt::format("{} ", text);
    std::lock_guard lock(mutex_);
    lines_.push_back({type, std::move(data)});
}

std::vector<LogQueue::LogInfo> LogQueue::Take() {
    std::lock_guard lock(mutex_);
    return std::exchange(lines_, {});
}

}

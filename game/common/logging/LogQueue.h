#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "game/common/logging/CustomLogger.h"

namespace common {

/// Lines on their way to a log, from any thread.
class LogQueue {
public:
    struct LogInfo {
        CustomLogger::LogType logType;
        std::string logData;
    };

    /// Adds what belongs behind the text: a stack trace for warnings, errors and exceptions.
    void Add(CustomLogger::LogType type, std::string_view text);
    /// In the order of adding.
    std::vector<LogInfo> Take();

private:
    std::mutex mutex_;
    std::vector<LogInfo> lines_;
};

}

#pragma once

#include <string_view>

namespace core {

/// Collects what happened before a crash, and failures that the app survived.
class CrashReporter {
public:
    virtual ~CrashReporter() = default;
    virtual void SetUserId(std::string_view userId) = 0;
    /// Goes with every report.
    virtual void SetMetadata(std::string_view key, std::string_view value) = 0;
    virtual void Log(std::string_view line) = 0;
    virtual void Record(std::string_view exception) = 0;
};

}

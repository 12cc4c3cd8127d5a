#pragma once

#include <string>

#include "engine/date/DateTime.h"

namespace common {

/// A named stopwatch that reports to the log.
class TimeProfiler {
public:
    explicit TimeProfiler(std::string name) : name_(std::move(name)) {}

    const std::string& Name() const { return name_; }
    void Start();
    void End();

private:
    std::string name_;
    engine::DateTime currentTime_;
};

}

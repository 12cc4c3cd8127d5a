#pragma once

#include "engine/stream/StreamListeners.h"
#include "game/Namespaces.h"

namespace messaging {

/// Writes lines of the streaming client into the app's log. Every level is off, so the client skips its own.
class DbgLogger : public IStreamLogger {
public:
    bool IsEnabled(Level) const override { return false; }
    /// Any thread may call it.
    void Log(Level level, std::string_view line, std::string_view error = {}) override;
    /// A line of the connection handler.
    void LogEvent(std::string_view levelName, std::string_view eventName, std::string_view message);
};

}

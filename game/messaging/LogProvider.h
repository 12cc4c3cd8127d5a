#pragma once

#include <memory>

#include "game/messaging/DbgLogger.h"

namespace messaging {

/// Hands out one logger for everything about the streaming client.
class LogProvider {
public:
    std::shared_ptr<DbgLogger> GetLogger() {
        if (!logger_) logger_ = std::make_shared<DbgLogger>();
        return logger_;
    }

private:
    std::shared_ptr<DbgLogger> logger_;
};

}

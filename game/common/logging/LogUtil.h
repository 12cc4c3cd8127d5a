#pragma once

#include <string_view>

#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"

namespace common {

/// Passes a plain message to every logger and to the crash reporter.
///
///     LogUtil::Instance()->SendLog("BattleFlowCoordinator::ShowLaunchPad");
class LogUtil : public Singleton<LogUtil> {
public:
    template <class Owner, class Method>
    void SetLogHandler(const Owner& owner, Method method) {
        logHandlers_.Add(owner, method);
    }
    void SendLog(std::string_view message) { logHandlers_(message); }

private:
    engine::Event<std::string_view> logHandlers_;
};

}

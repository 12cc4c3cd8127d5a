#include "apps/phone/Servers.h"

using namespace engine;

Servers::Servers(std::string folder, bool showLog, std::function<void(const backend::Sms&)> sendSms)
    : LocalBackend(std::move(folder), {.keyFolder = "build/keys", .sendSms = std::move(sendSms)}) {
    GetApp().log.echo = showLog;
    if (showLog) return;
    listening_ = GetApp().log.OnEntry.Add([](const LogEntry& entry) {
        if (entry.type != LogType::Log) fmt::print(stderr, "{}\n", entry.text);
    });
}

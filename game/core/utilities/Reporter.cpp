/*
 * Collects log entries in memory from Init on and uploads a filtered copy on request. SaveLogs is
 * reached directly or through OnAutoLogs, where the category names the failure; it asks the remote
 * settings anew in each call, formats the allowed entries and hands them to UploadLogUseCase. The
 * outcome comes back through a callback that holds no pointer to the reporter.
 */
#include "game/core/utilities/Reporter.h"

#include "engine/app/App.h"
#include "engine/date/DateTime.h"
#include "engine/text/Strings.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/utilities/LogCapture.h"
#include "game/core/utilities/UploadLogUseCase.h"
#include "game/ui/popup/CommonPopUps.h"

namespace core {

namespace {

std::string_view NameOf(LogType type) {
    switch (type) {
        case LogType::Log:
            return "Log";
        case LogType::Warning:
            return "Warning";
        case LogType::Error:
            return "Error";
        case LogType::Exception:
            return "Exception";
        case LogType::Assert:
            return "Assert";
        case LogType::Critical:
            return "Critical";
    }
    return "";
}

std::string LocalTimeOf(const LogEntry& entry) {
    auto sinceEpoch = std::chrono::floor<std::chrono::milliseconds>(entry.utc.time_since_epoch());
    return DateTime::FromUnixMilliseconds(sinceEpoch.count())
        .ToLocal(static_cast<int>(Time().zone.count()))
        .ToString("hh:mm:ss.fff");
}

}

void Reporter::Init() {
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), true);
    log_ = std::make_shared<LogCapture>();
    // The listener shares ownership of the capture, so the capture lives as long as the listener
    // does, whatever becomes of log_.
    recording_ = App::Current().log.OnEntry.Add([log = log_](const LogEntry& entry) { log->Add(entry); });
    OnAutoLogs->Add(this, &Reporter::SaveLogs);
}

void Reporter::SaveLogs(const std::string& category) {
    const IRemoteConfigService& settings = GameServices::RemoteConfig();
    // Before Init there is no capture, and nothing is sent.
    if (!log_ || !settings.GetBool(RemoteConfig::DEBUG_LOG_ENABLED)) return;
    std::string allowed = settings.GetString(RemoteConfig::DEBUG_LOG_TYPES_ALLOWED);
    std::vector<std::string> lines;
    for (const LogEntry& entry : log_->Entries()) {
        std::string_view type = NameOf(entry.type);
        // The setting is searched as plain text for the lower-case name: "error,exception" lets
        // Error and Exception through and keeps Warning out.
        if (Contains(allowed, ToLower(type)))
            lines.push_back(fmt::format("{}: {}\n{}\n{}", LocalTimeOf(entry), type, entry.text, entry.stack));
    }
    auto onComplete = [isManual = category.empty()](const std::string& message) {
        if (isManual && GameServices::RemoteConfig().GetBool(RemoteConfig::ERROR_LOGS_POPUP_ENABLED))
            ui::CommonPopUps::ShowGenericPopup("Error Logs", message);
    };
    UploadLogUseCase::UploadLog(lines, onComplete, category);
}

}

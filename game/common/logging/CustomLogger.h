#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"

namespace common {

class LogQueue;
class ServerLogging;

/// The game's logger. A line is a tag in square brackets, a blank and the message. Any thread may log; the lines are
/// written once a frame, to the engine's log or to a match room's session file.
///
///     CustomLogger::Log("UserService", "Logging out user...");
class CustomLogger : public engine::Component {
public:
    enum class LogType : uint8_t { Warning, Log, Error };

    static void Log(std::string_view tag, std::string_view message);
    static void LogWarning(std::string_view tag, std::string_view message);
    static void LogError(std::string_view tag, std::string_view message);
    /// Without a tag, so never filtered.
    static void Log(std::string_view message);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);

    /// The static logger, which stays for the life of the app.
    static CustomLogger* Logger();

    /// With the filter on and tags listed, lines with other tags are dropped.
    static inline engine::Global<std::atomic<bool>> FilterByTag;
    static inline engine::Global<std::atomic<bool>> EnableStackTraceForInfoLog;
    /// For the players of animated pictures.
    static inline engine::Global<bool> isLogEnabled{[] { return true; }};
    static void AddTagFilter(std::string_view tag);
    static void RemoveTagFilter(std::string_view tag);

    CustomLogger();

    void GameLog(std::string_view tag, std::string_view message);
    void GameLogWarning(std::string_view tag, std::string_view message);
    void GameLogError(std::string_view tag, std::string_view message);
    void GameLog(std::string_view message) { DebugLog(message); }
    void GameLogWarning(std::string_view message) { DebugLogWarning(message); }
    void GameLogError(std::string_view message) { DebugLogError(message); }
    void DebugLog(std::string_view text);
    void DebugLogWarning(std::string_view text);
    void DebugLogError(std::string_view text);

    /// A logger of its own on a new object, for one match room.
    CustomLogger* CreateLoggerInstance(engine::Ref<engine::SceneObject> parent);
    /// From now on the lines go to this file.
    void SetServerLogging(std::shared_ptr<ServerLogging> serverLogging);
    void DestroyLoggerInstance();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void Write(LogType type, const std::string& text);

    std::shared_ptr<LogQueue> logInfo_;
    std::shared_ptr<ServerLogging> serverLogging_;
    engine::Ref<CustomLogger> loggerInstance_;
};

}

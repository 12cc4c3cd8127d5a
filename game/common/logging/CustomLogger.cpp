#include "game/common/logging/CustomLogger.h"

#include <set>

#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/common/logging/LogQueue.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/logging/ServerLogging.h"

namespace common {

namespace {

struct TagFilters {
    std::mutex mutex;
    std::set<std::string, std::less<>> tags;
};

Global<TagFilters> tagFilters;
Global<Ref<CustomLogger>> logger;
/// The static logger's lines. They have a place before the logger does, so that any thread may write the first one.
Global<std::shared_ptr<LogQueue>> staticLines{[] { return std::make_shared<LogQueue>(); }};

bool Passes(std::string_view tag) {
    if (!*CustomLogger::FilterByTag) return true;
    std::lock_guard lock(tagFilters->mutex);
    return tagFilters->tags.empty() || tagFilters->tags.contains(tag);
}

std::string Line(std::string_view tag, std::string_view message) { return fmt::format("[{}] {}", tag, message); }

void AddStatic(CustomLogger::LogType type, std::string_view text) {
    (*staticLines)->Add(type, text);
    if (!engine::detail::isWorkerThread) CustomLogger::Logger();
}

}

CustomLogger* CustomLogger::Logger() {
    if (!*logger) {
        auto object = SceneObject::Make("CustomLogger");
        logger = object->Add<CustomLogger>([](CustomLogger& made) { made.logInfo_ = *staticLines; });
        PersistentObjectManager::DontDestroyOnLoad(object, true);
    }
    return (*logger).Get();
}

void CustomLogger::Log(std::string_view tag, std::string_view message) {
    if (Passes(tag)) AddStatic(LogType::Log, Line(tag, message));
}
void CustomLogger::LogWarning(std::string_view tag, std::string_view message) {
    if (Passes(tag)) AddStatic(LogType::Warning, Line(tag, message));
}
void CustomLogger::LogError(std::string_view tag, std::string_view message) {
    if (Passes(tag)) AddStatic(LogType::Error, Line(tag, message));
}
void CustomLogger::Log(std::string_view message) { AddStatic(LogType::Log, message); }
void CustomLogger::LogWarning(std::string_view message) { AddStatic(LogType::Warning, message); }
void CustomLogger::LogError(std::string_view message) { AddStatic(LogType::Error, message); }

void CustomLogger::AddTagFilter(std::string_view tag) {
    std::lock_guard lock(tagFilters->mutex);
    tagFilters->tags.emplace(tag);
}
void CustomLogger::RemoveTagFilter(std::string_view tag) {
    std::lock_guard lock(tagFilters->mutex);
    if (auto found = tagFilters->tags.find(tag); found != tagFilters->tags.end()) tagFilters->tags.erase(found);
}

CustomLogger::CustomLogger() : logInfo_(std::make_shared<LogQueue>()) {}

void CustomLogger::GameLog(std::string_view tag, std::string_view message) {
    if (Passes(tag)) DebugLog(Line(tag, message));
}
void CustomLogger::GameLogWarning(std::string_view tag, std::string_view message) {
    if (Passes(tag)) DebugLogWarning(Line(tag, message));
}
void CustomLogger::GameLogError(std::string_view tag, std::string_view message) {
    if (Passes(tag)) DebugLogError(Line(tag, message));
}
void CustomLogger::DebugLog(std::string_view text) { logInfo_->Add(LogType::Log, text); }
void CustomLogger::DebugLogWarning(std::string_view text) { logInfo_->Add(LogType::Warning, text); }
void CustomLogger::DebugLogError(std::string_view text) { logInfo_->Add(LogType::Error, text); }

CustomLogger* CustomLogger::CreateLoggerInstance(Ref<SceneObject> parent) {
    loggerInstance_ = SceneObject::Make("CustomLogger", parent)->Add<CustomLogger>();
    return loggerInstance_.Get();
}

void CustomLogger::SetServerLogging(std::shared_ptr<ServerLogging> serverLogging) {
    serverLogging_ = std::move(serverLogging);
}

void CustomLogger::DestroyLoggerInstance() { Destroy(Ref(&Owner())); }

void CustomLogger::OnCreated() { LogUtil::Instance()->SetLogHandler(this, &CustomLogger::DebugLog); }

void CustomLogger::OnFrame() {
    for (auto lines = logInfo_->Take(); !lines.empty(); lines = logInfo_->Take()) {
        for (const auto& line : lines) Write(line.logType, line.logData);
        if (serverLogging_) serverLogging_->Flush();
    }
}

void CustomLogger::Write(LogType type, const std::string& text) {
    if (type == LogType::Warning)
        serverLogging_ ? serverLogging_->LogWarning(text) : WriteLog(engine::LogType::Warning, text);
    else if (type == LogType::Error)
        serverLogging_ ? serverLogging_->LogError(text) : WriteLog(engine::LogType::Error, text);
    else
        serverLogging_ ? serverLogging_->Log(text) : WriteLog(engine::LogType::Log, text);
}

void CustomLogger::OnDestroyed() {
    OnFrame();
    if (loggerInstance_ && loggerInstance_->serverLogging_) loggerInstance_->serverLogging_->EndLogging();
}

}

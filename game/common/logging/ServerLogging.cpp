/*
 * Writes one session's log to a file of its own. The constructor puts both names on one line,
 * opens the file and writes a heading. Later messages meet in WriteLine, which takes the lock, so
 * lines from several threads don't mix. After EndLogging the stream is closed and further lines
 * are dropped silently.
 */
#include "game/common/logging/ServerLogging.h"

#include <filesystem>

#include "engine/date/Now.h"
#include "engine/storage/FileName.h"
#include "game/common/logging/CustomLogger.h"

namespace common {

namespace {

/// Names come from clients: they must not add lines of their own.
std::string OnOneLine(std::string text) {
    // Works character by character, so the length stays: "a\r\nb" becomes a, two spaces, b.
    std::replace_if(text.begin(), text.end(), [](char c) { return c == '\n' || c == '\r'; }, ' ');
    return text;
}

}

ServerLogging::ServerLogging(std::string sessionId, std::string roomName)
    : SessionId(OnOneLine(std::move(sessionId))), RoomName(OnOneLine(std::move(roomName))) {
    CreateLogFile(fmt::format("logs/{}_{}.log", UtcNow().ToString("MM-dd-yyyy.HHmmss"), SafeFileName(RoomName)));
    Log(fmt::format("Starting server session log. Session: {}, room: {}", SessionId, RoomName));
}

void ServerLogging::CreateLogFile(const std::string& path) {
    // Must come before the lock below: CloseLogFile takes the same mutex, and a std::mutex can't
    // be locked twice by one thread.
    CloseLogFile();
    CustomLogger::Log("Started match log: " + path);
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::lock_guard lock(mutex_);
    localFileStream_.open(path, std::ios::app);
    if (!localFileStream_) throw std::runtime_error("the session log can't be opened: " + path);
}

void ServerLogging::LogWarning(std::string_view message) { WriteLine(fmt::format("[WARNING]: {}", message)); }
void ServerLogging::LogError(std::string_view message) { WriteLine(fmt::format("[ERROR]: {}", message)); }

void ServerLogging::EndLogging() {
    // Written before closing, since WriteLine skips a closed stream.
    Log(fmt::format("Ending server session log. Session: {}, room: {}", SessionId, RoomName));
    CloseLogFile();
}

void ServerLogging::Flush() {
    std::lock_guard lock(mutex_);
    localFileStream_.flush();
}

void ServerLogging::CloseLogFile() {
    std::lock_guard lock(mutex_);
    if (localFileStream_.is_open()) localFileStream_.close();
}

void ServerLogging::WriteLine(std::string_view line) {
    std::lock_guard lock(mutex_);
    localFileStream_.clear(); // a full disk may have room again
    if (localFileStream_.is_open()) localFileStream_ << line << '\n';
}

}

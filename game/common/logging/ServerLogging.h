#pragma once

#include <fstream>
#include <mutex>
#include <string>
#include <string_view>

namespace common {

/// The log file of one match room's session, below the folder "logs".
class ServerLogging {
public:
    /// Opens the file; throws when that fails.
    ServerLogging(std::string sessionId, std::string roomName);

    const std::string SessionId;
    const std::string RoomName;

    void Log(std::string_view message) { WriteLine(message); }
    void LogWarning(std::string_view message);
    void LogError(std::string_view message);
    void EndLogging();
    /// Puts what was written into the file. Whoever writes a batch of lines does it afterwards.
    void Flush();

    /// An existing file is extended.
    void CreateLogFile(const std::string& path);
    void CloseLogFile();

private:
    void WriteLine(std::string_view line);

    std::mutex mutex_;
    std::ofstream localFileStream_;
};

}

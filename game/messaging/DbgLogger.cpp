/*
 * Turns log calls of the streaming client into single lines of text and passes them to
 * CustomLogger.
 */
#include "game/messaging/DbgLogger.h"

#include "engine/date/DateTime.h"

namespace messaging {

namespace {

// By the system's clock: the app's belongs to the main thread.
std::string Line(std::string_view levelWord, std::string_view text) {
    // Dividing two durations gives a plain count. 1,700,000,000,000,042 microseconds split into
    // 1,700,000,000 seconds and the fraction 000042.
    auto micros = std::chrono::system_clock::now().time_since_epoch() / std::chrono::microseconds(1);
    return fmt::format("{}.{:06} : LSLOGGER:: {}:: {}",
                       DateTime::FromUnixSeconds(micros / 1'000'000).ToString("hh.mm.ss"), micros % 1'000'000,
                       levelWord, text);
}

}

void DbgLogger::Log(Level level, std::string_view line, std::string_view error) {
    constexpr const char* words[] = {"debug", "info", "warning", "error", "fatal"};
    // The words stand in the order of Level's values, which index them. An error without a text of
    // its own is written "Error", one with it "error".
    const char* word = level == Level::Error && error.empty() ? "Error" : words[static_cast<int>(level)];
    std::string text = Line(word, error.empty() ? std::string(line) : fmt::format("{} {}", line, error));
    if (level >= Level::Error)
        CustomLogger::LogError(text);
    else
        CustomLogger::Log(text);
}

void DbgLogger::LogEvent(std::string_view levelName, std::string_view eventName, std::string_view message) {
    CustomLogger::Log(Line(levelName, fmt::format("{}:: {}", eventName, message)));
}

}

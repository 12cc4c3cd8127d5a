#include "tests/support/TestApp.h"

#include "tests/support/Test.h"

namespace engine {

TestApp::TestApp() : previous_(Enter(this)) {
    random = std::make_unique<SeededRandom>(1);
    clock.utc = std::chrono::sys_days(std::chrono::January / 15 / 2026) + std::chrono::hours(12);
    log.echo = false;
    listening_ = log.OnEntry.Add([this](const LogEntry& entry) { lines_.push_back(entry); });
}

TestApp::~TestApp() {
    Close();
    Check();
    Enter(previous_);
}

void TestApp::Run(double seconds, double frame) {
    for (double passed = 0; passed < seconds - 1e-9; passed += frame) Step(std::min(frame, seconds - passed));
}

bool TestApp::Logged(std::string_view text) const {
    return std::any_of(lines_.begin(), lines_.end(),
                       [&](const LogEntry& entry) { return entry.text.find(text) != std::string::npos; });
}

void TestApp::Check() {
    for (const LogEntry& entry : lines_) {
        if (entry.type != LogType::Error && entry.type != LogType::Exception) continue;
        bool meant = std::any_of(expected_.begin(), expected_.end(),
                                 [&](const std::string& text) { return entry.text.find(text) != std::string::npos; });
        if (!meant) ADD_FAILURE() << "the engine logged: " << entry.text;
    }
}

}

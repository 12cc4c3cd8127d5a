#pragma once

#include <string>
#include <vector>

#include "engine/app/App.h"

namespace engine {

/// A running app that a test steps by hand. The test's own code speaks inside it. A failure that the engine caught
/// and logged fails the test unless it was expected.
class TestApp : public App {
public:
    TestApp();
    ~TestApp();

    /// Frames of 1/60 s, or another length, until so many seconds have passed.
    void Run(double seconds, double frame = 1.0 / 60);

    /// Errors and exceptions in the log that contain this text are meant to be there.
    void Expect(std::string text) { expected_.push_back(std::move(text)); }
    /// Everything that was logged.
    const std::vector<LogEntry>& Lines() const { return lines_; }
    bool Logged(std::string_view text) const;

private:
    void Check();

    App* previous_;
    std::vector<LogEntry> lines_;
    std::vector<std::string> expected_;
    Subscription listening_;
};

}

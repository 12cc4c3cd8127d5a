#pragma once

#include <string>
#include <vector>

#include "engine/app/App.h"

namespace engine {

class FakeWebClient;

/// A folder that goes when the test ends.
class TestFolder {
public:
    TestFolder();
    TestFolder(const TestFolder&) = delete;
    ~TestFolder();
    std::string path;
};

/// A running app that a test steps by hand. The test's own code speaks inside it. Its files lie in a folder of its
/// own, its web answers by script, and a failure that the engine caught and logged fails the test unless it was
/// expected.
class TestApp : public App {
public:
    TestApp() : TestApp("") {}
    /// With the files of an earlier app: a restart.
    explicit TestApp(const TestFolder& home) : TestApp(home.path) {}
    ~TestApp();

    /// Frames of 1/60 s, or another length, until so many seconds have passed.
    void Run(double seconds, double frame = 1.0 / 60);

    /// Errors and exceptions in the log that contain this text are meant to be there.
    void Expect(std::string text) { expected_.push_back(std::move(text)); }
    /// Everything that was logged.
    const std::vector<LogEntry>& Lines() const { return lines_; }
    bool Logged(std::string_view text) const;

    FakeWebClient& web;

private:
    explicit TestApp(std::string home);
    FakeWebClient& MakeWeb();
    void Check();

    TestFolder ownFolder_;
    App* previous_;
    std::vector<LogEntry> lines_;
    std::vector<std::string> expected_;
    Subscription listening_;
};

}

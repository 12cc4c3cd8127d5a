/*
 * Gives an app the same surroundings at each start: a seeded random source, a fixed clock, a
 * scripted web, and a folder of its own unless a home is given. Log entries gather in `lines_`
 * once the constructor has subscribed. The destructor closes the app, fails the test over errors
 * that match no expected text, and enters the app that was current before.
 */
#include "tests/support/TestApp.h"

#include <filesystem>

#include "engine/app/Background.h"
#include "engine/device/Device.h"
#include "engine/net/FakePinger.h"
#include "engine/web/FakeWebClient.h"
#include "tests/support/Test.h"

namespace engine {

TestFolder::TestFolder() {
    std::string name = std::filesystem::temp_directory_path() / "darize-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder for the test");
    path = name;
}

TestFolder::~TestFolder() { std::filesystem::remove_all(path); }

TestApp::TestApp(std::string home) : web(MakeWeb()), previous_(Enter(this)) {
    Device::Current->home = home.empty() ? ownFolder_.path : home;
    Background::Current->atOnce = true;
    random = std::make_unique<SeededRandom>(1);
    clock.utc = std::chrono::sys_days(std::chrono::January / 15 / 2026) + std::chrono::hours(12);
    FakePinger::Use()->times["127.0.0.1"] = {1};
    log.echo = false;
    listening_ = log.OnEntry.Add([this](const LogEntry& entry) { lines_.push_back(entry); });
}

FakeWebClient& TestApp::MakeWeb() {
    // `web` is declared first, so this runs before `Enter(this)` and has to speak inside the app
    // to reach its `Device`.
    return (*this)([&]() -> FakeWebClient& {
        auto client = std::make_unique<FakeWebClient>();
        FakeWebClient& made = *client;
        Device::Current->SetWeb(std::move(client));
        return made;
    });
}

TestApp::~TestApp() {
    // Closing comes before the check, so that errors logged on the way out count, too.
    Close();
    Check();
    Enter(previous_);
}

void TestApp::Run(double seconds, double frame) {
    // Sixty sums of 1/60 may end just below 1; the 1e-9 keeps `Run(1)` from adding a tiny frame.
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

#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/script/Hand.h"
#include "engine/stream/ScriptedStreamingClient.h"
#include "engine/web/FakeWebClient.h"
#include "game/ui/panel/PanelType.h"
#include "tests/support/MemoryChannel.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"
#include "tests/support/TestBackend.h"

/// The whole app on a phone that was never used, beside a back end of its own. The test's code speaks inside the app,
/// and does what a player does. A step that fails throws, which ends the test with what the screen shows.
///
///     TestPhone phone;
///     phone.Web().On("GET", "/shopItems", {.status = 500});
///     phone.LaunchSignedIn();
///     phone.Tap("Contests");
class TestPhone : public engine::Hand {
public:
    enum class Wire {
        /// The back end answers in the next frame, unless `Web()` has a line for the call. Every run is the same. The
        /// real-time channel is a scripted one.
        Direct,
        /// The same, but the channel reaches the back end, too: for matches.
        Memory,
        /// HTTPS and WebSocket, as between two programs.
        Real
    };
    /// What lies on the phone's disk, by path.
    using Files = std::map<std::string, std::string>;

    static constexpr const char* Number = "2025550143";

    explicit TestPhone(Wire wire = Wire::Direct, backend::Rules rules = {});
    /// A second phone at the same back end, both with the wire in memory, and a match server for the two. Either's
    /// frames are also the other's. The test now speaks inside this one, else through `first.App()([&] { ... })`.
    struct Beside {
        TestPhone& first;
    };
    explicit TestPhone(Beside);
    ~TestPhone() override;

    /// Before the launch: new players get their lesson and their first steps. On other phones nobody is guided.
    void Guide();
    /// Opens the start scene.
    void Launch();
    /// Launches, signs in and waits until the lobby is ready.
    void LaunchSignedIn(const std::string& number = Number);
    /// From the first screen of the sign-in on, with the code that the back end has sent.
    void SignIn(const std::string& number = Number);
    /// The same from the number screen on.
    void EnterNumberAndCode(const std::string& number = Number);
    /// Ends the app. A new one has its files and its clock, and is still to be launched.
    void Close();
    void Restart() { Close(), Launch(); }
    Files ReadFiles() const;
    /// Like `Close`, but as if the app had been killed when its files were these.
    void Kill(const Files& files);

    /// Until it is on top, and has come to rest.
    void WaitForPanel(ui::PanelType panel, double seconds = 30, Caller caller = Caller::current());

    /// Both go down in one frame, and up in the next.
    void TapWithTwoFingers(engine::Vec2 one, engine::Vec2 other);

    /// Errors in the log that contain this text are meant to be there, also after a restart.
    void Expect(const std::string& text);
    /// Without real sockets: no call reaches anybody, and the channel is cut.
    void SetOffline(bool offline) { offline_ = offline; }

    engine::TestApp& App() { return *app_; }
    /// With the direct wire: the calls of this launch with their script, and its channel.
    engine::FakeWebClient& Web() { return app_->web; }
    /// What the back end says to a call, for a script that changes it.
    engine::WebResponse PassOn(engine::WebRequest request);
    size_t CountCalls(std::string_view url);
    engine::ScriptedStreamingClient& Stream() { return *stream_; }
    /// In place of that, with the wire in memory.
    MemoryChannel& Channel() { return *channel_; }
    TestBackend& Server() { return *server_; }

protected:
    double Step() override;

private:
    void Connect();
    void ReplaceApp(const std::function<void()>& between);
    /// What two phones share beside the back end.
    struct Meeting;

    Wire wire_;
    bool offline_ = false, isGuided_ = false;
    std::vector<std::string> expected_;
    engine::TestFolder home_;
    std::shared_ptr<TestBackend> server_;
    std::shared_ptr<Meeting> meeting_;
    std::unique_ptr<engine::TestApp> app_;
    std::shared_ptr<engine::ScriptedStreamingClient> stream_;
    std::unique_ptr<MemoryChannel> channel_;
};

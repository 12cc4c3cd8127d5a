/*
 * Measures how many frames a push needs to reach its listener, and then how long a returning
 * player's app takes to start. A first phone signs in and leaves its files behind. The program
 * then starts itself again as a second process, which opens a phone on those files and prints the
 * times, while the first process keeps answering as its back end. The starting time travels along
 * as an argument, so the loading of the process is included.
 */
#include "apps/benchmark/StartUp.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "engine/paint/Capture.h"
#include "engine/ui/Button.h"
#include "game/authentication/UserService.h"
#include "game/backend/UseBackend.h"
#include "game/backend/realtime/RealTime.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/messaging/LSMessageService.h"

using namespace engine;

namespace {

constexpr double FrameMilliseconds = 1000.0 / 60;

// Linux keeps the peak of resident memory in this line, in kB. The label is 6 characters long, so
// the number is read from there: 204800 kB gives 200. Without such a line the result is 0.
double PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("VmHWM:")) return std::stod(line.substr(6)) / 1024;
    return 0;
}

bool IsConnected() { return messaging::LSMessageService::Instance()->Connected(); }

void MeasurePushes(ScriptedPhone& phone) {
    constexpr const char* Command = "CHARACTER_AUTO_UPDATE";
    constexpr int Pushes = 50;
    phone.WaitFor("the channel", &IsConnected);
    phone.realTime = true;
    phone.Run(0.2);
    std::string user = authentication::UserService::GetUserId();
    int64_t most = 0;
    for (int i = 0; i < Pushes; ++i) {
        // Each push carries its own number, and the wait ends only when the listener holds that
        // number, so an earlier push can't be taken for this one. The frames in between are the
        // delay.
        int64_t before = Time().Frame();
        phone.Server()(
            [&](backend::Backend& backend) { backend.Get<backend::RealTime>().PushCommand(user, Command, i); });
        phone.WaitFor("the push", [&] {
            return messaging::GlobalMessageReceiver::Instance()->GetDataFromQueue(Command) == Json(i);
        });
        most = std::max(most, Time().Frame() - before);
    }
    Print(static_cast<double>(most), "frames", "from a push of the back end to its listener, the most of 50");
}

/// Answers it as the back end's own program would.
void LaunchInNewProcess(ScriptedPhone& phone) {
    // The strings own the memory that the argument pointers below refer to, and the list must end
    // in a null pointer. The last word is the time just before the start.
    std::string words[] = {"benchmark", "launch", phone.Home(), phone.Server().DataFolder(), ToText(Milliseconds())};
    char* arguments[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(), words[4].data(), nullptr};
    // Puts out what is still buffered, so that this process's lines come before those of the new
    // one.
    std::fflush(stdout);
    pid_t child;
    // This path is the running program itself, so main is entered again with five words and goes
    // to MeasureLaunch.
    if (posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, arguments, environ) != 0)
        throw std::runtime_error("The phone's process can't be started.");
    int status = 0;
    // WNOHANG makes the call return 0 while the child still runs. A blocking wait would stop the
    // back end, and the child would get no answers.
    while (waitpid(child, &status, WNOHANG) == 0) {
        // Each round moves the back end on by 5 ms and sleeps as long, so it keeps roughly to real
        // time.
        phone.Server().Step(0.005);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    // The status is nonzero both for a failed exit and for an end by a signal.
    if (status != 0) throw std::runtime_error("The phone's process has failed.");
}

/// At 60 frames a second.
class SteadyHand : public Hand {
    double Step() override {
        // The sleep lasts only for what the step has left of the 16.67 ms: after 4 ms of work,
        // 12.67 ms remain. If the step took longer, the duration is negative and the sleep returns
        // at once.
        double began = Milliseconds();
        App::Current().Step(FrameMilliseconds / 1000);
        std::this_thread::sleep_for(
            std::chrono::duration<double, std::milli>(began + FrameMilliseconds - Milliseconds()));
        return FrameMilliseconds / 1000;
    }
};

}

// Signing in must come first, as the new process finds its returning player in this phone's home.
void MeasureStartUp() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        WaitForLobby(phone);
        phone.Rest(3);
        MeasurePushes(phone);
    });
    LaunchInNewProcess(phone);
}

void MeasureLaunch(const char* home, const char* backendFolder, const char* began) {
    auto connect = [&] {
        core::FakeCloudPlatform::Use()->settings.fetched["fue_enabled"] = "false"; // he has had his lesson
        backend::UseBackend(backendFolder);
    };
    Phone phone({.tells = false, .home = home, .connect = connect});
    phone.GetApp()([&] {
        SteadyHand hand;
        hand.WaitForText("DARIZE");
        // Read now but printed near the end, beside the first picture's cost. It can be subtracted
        // because both processes read the same clock.
        double splash = Milliseconds() - std::stod(began);
        hand.WaitForText("Contests");
        Print(Milliseconds() - std::stod(began), "ms", "from the start of the process to a returning player's lobby");
        // The text can be there before the button can be touched, so the two moments are waited
        // for and printed apart.
        hand.WaitFor("the lobby", [] { return CanBeReached(ControlReading("Contests")); });
        Print(Milliseconds() - std::stod(began), "ms", "until it takes touches");
        hand.WaitFor("the channel", &IsConnected);
        hand.Run(1);
        Print(PeakMegabytes(), "MB", "of memory at most until then, without painting");

        // Last, so that fonts and pixels don't count as memory. It is this process's first picture all the same.
        double before = Milliseconds();
        Capture(540, 1080);
        Print(splash, "ms", "from the start of the process until the splash stands");
        Print(Milliseconds() - before, "ms", "more for the first picture, with the loading of its fonts");
    });
}

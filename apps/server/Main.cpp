// The dedicated match server: pairs phones into rooms and referees their matches.

#include <csignal>
#include <cstdlib>
#include <filesystem>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/device/FileHandles.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"

using namespace core;

namespace {

constexpr const char* Usage = "server [port (7777)] [content folder (content)]\n";

// The type that a signal handler may write to; `volatile` makes each frame read it afresh.
volatile std::sig_atomic_t stopped = 0;

// The folders are set before the catalogue and the services load, and the match server comes last,
// when these are ready. False when it gives back 0.
bool Start(uint16_t port, const std::string& content) {
    Device::Current->packaged = content;
    Device::Current->home = std::filesystem::current_path();
    Content::LoadPath = [content] { return content; };
    Content::LoadCatalogue(content + "/server/catalogue.json");
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    GameServices::RemoteConfig().LoadRemoteConfig("", "");
    // Null when the variable isn't set, and a string must not be made from null, hence the empty
    // one below.
    const char* registry = std::getenv("REGISTRY");
    // A template in the working directory makes that the gear folder, ahead of the one in the
    // content.
    bool hasOwnGear = std::filesystem::exists("nftTemplate.json");
    return match::MatchServer::Start({.port = port,
                                      .registry = registry ? registry : "",
                                      .gearFolder = hasOwnGear ? "." : content + "/server"}) != 0;
}

}

int main(int count, char** words) {
    if (count == 2 && words[1] == std::string_view("--help")) {
        fmt::print("{}", Usage);
        return 0;
    }
    // Text that isn't a number gives 0, which the range check below turns away. That check also
    // makes the later cast to 16 bits lossless.
    int port = count > 1 ? std::atoi(words[1]) : 7777;
    if (count > 3 || port < 1 || port > 65535) {
        std::fputs(Usage, stderr);
        return 2;
    }
    std::string content = count > 2 ? words[2] : "content";
    // With an error code the check doesn't throw; a path that can't be examined counts as missing.
    if (std::error_code error;
        !std::filesystem::exists(content + "/FirebaseConfig/remote_config_defaults.json", error)) {
        fmt::print(stderr, "{} is not the game's content folder\n", content);
        return 2;
    }
    RaiseFileHandleLimit();        // a log for each room
    std::signal(SIGPIPE, SIG_IGN); // whoever reads the output may go
    App server;
    // Start runs inside the app, which passes on its answer. Status 1 means that starting failed,
    // 2 that the arguments were wrong.
    if (!server([&] { return Start(static_cast<uint16_t>(port), content); })) return 1;
    // The handler only sets a flag, since little else is allowed in one. The frame callback below
    // sees it and quits from the normal flow of the program.
    for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { stopped = 1; });
    server.EachFrame(Phase::Input, [&] {
        if (stopped) server.Quit();
    });
    server.Run(50);
}

// Plays a whole match on this machine, by itself or with persons in windows, and tells it as text.

#include "apps/phone/Commentator.h"
#include "apps/phone/Matches.h"
#include "apps/phone/Run.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"

using namespace core;

namespace {

Phone::Setup SetupFor(const Options& options) {
    return {.seed = options.seed, .showLog = options.showLog, .byHand = options.play};
}

int PlayBot(const Options& options) {
    Phone::Setup setup = SetupFor(options);
    setup.match = [&] { return AgainstBot(options.level); };
    Phone phone(setup);
    return Run(options, {&phone});
}

uint16_t StartMatchServer() {
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    GameServices::RemoteConfig().LoadRemoteConfig("", "");
    SceneObject::Make("Commentator")->Add<Commentator>();
    return match::MatchServer::Start({.port = 0, .gearFolder = "content/server"});
}

/// The first phone and the server tell the match.
int PlayOnline(const Options& options) {
    App server;
    server.log.echo = options.showLog;
    uint16_t port = server(StartMatchServer);
    if (port == 0) return 1;

    Phone::Setup first = SetupFor(options), second = first;
    first.match = [&] { return AgainstPerson(port, "Robin", "Sunny"); };
    second.match = [&] { return AgainstPerson(port, "Sunny", "Robin"); };
    second.seed += 1;
    second.tells = false;
    std::swap(second.champ, second.opponentChamp);
    Phone one(first), two(second);
    return Run(options, {&one, &two}, {&server});
}

}

int main(int count, char** words) try {
    auto options = Options::Parse({words + 1, words + count});
    if (!options) {
        std::fputs(Options::usage, stderr);
        return 2;
    }
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    return options->online ? PlayOnline(*options) : PlayBot(*options);
} catch (const std::exception& failure) {
    fmt::print(stderr, "{}\n", failure.what());
    return 1;
}

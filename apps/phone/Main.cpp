// Runs the whole app or only a match on this machine, by itself or with persons in windows, and tells it as text.

#include "apps/phone/Commentator.h"
#include "apps/phone/Matches.h"
#include "apps/phone/Run.h"
#include "apps/phone/Servers.h"
#include "apps/phone/Story.h"
#include "game/backend/UseBackend.h"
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

void Tell(const backend::Sms& sms) { fmt::print("{}\n", sms.ToText()); }

/// A phone belongs to the back end that knows its user, so a back end of its own is kept with it.
int PlayApp(const Options& options) {
    Folder folder(options.keepFolder);
    Phone::Setup setup = SetupFor(options);
    if (!options.backendFolder.empty()) {
        setup.home = folder.Path() + "/phone";
        setup.connect = [&] { backend::UseBackend(options.backendFolder); };
        Phone phone(setup);
        return Run(options, {&phone});
    }
    Servers server(folder.Path() + "/own/backend", options.showLog, &Tell);
    setup.home = folder.Path() + "/own/phone";
    setup.connect = [&] { server.Connect(); };
    Phone phone(setup);
    return Run(options, {&phone}, {&server.GetApp()});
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
    if (options->online) return PlayOnline(*options);
    if (options->match) return PlayBot(*options);
    if (options->play) return PlayApp(*options);
    TellStory(*options);
} catch (const std::exception& failure) {
    fmt::print(stderr, "{}\n", failure.what());
    return 1;
}

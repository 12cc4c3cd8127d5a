// Runs the whole app or only a match on this machine, by itself or with persons in windows, and tells it as text.

#include "apps/phone/Matches.h"
#include "apps/phone/Run.h"
#include "apps/phone/Steps.h"
#include "apps/phone/story/Story.h"
#include "engine/app/SystemClock.h"
#include "game/backend/UseBackend.h"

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

int TryScene(const Options& options) {
    Folder folder(options.keepFolder);
    Phone::Setup setup = SetupFor(options);
    setup.scene = options.scene;
    setup.home = folder.Path() + "/scene";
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
        setup.connect = [&] {
            backend::UseBackend(options.backendFolder);
            engine::FollowSystemClock(); // as that back end does
        };
        Phone phone(setup);
        return Run(options, {&phone});
    }
    Servers server(folder.Path() + "/own/backend", options.showLog, &Tell);
    setup.home = folder.Path() + "/own/phone";
    setup.connect = [&] { server.Connect(); };
    Phone phone(setup);
    return Run(options, {&phone}, &server);
}

/// A script signs both in, and the persons find them in the lobby.
int PlayOnline(const Options& options) {
    ScriptedPhone script({.showLog = options.showLog});
    SignInTwo(script);
    Phone one(script.SetupOf(0, true)), two(script.SetupOf(1, true));
    fmt::print("Both are signed in. Tap the same event in both windows.\n");
    return Run(options, {&one, &two}, &script.Server());
}

}

int main(int count, char** words) try {
    if (count == 2 && words[1] == std::string_view("--help")) {
        fmt::print("{}", Options::usage);
        return 0;
    }
    Options options;
    try {
        options = Options::Parse({words + 1, words + count});
    } catch (const std::invalid_argument& wrong) {
        fmt::print(stderr, "{}\n{}\n", Options::usage, wrong.what());
        return 2;
    }
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    if (!options.scene.empty()) return TryScene(options);
    if (options.match && !options.online) return PlayBot(options);
    if (options.play) return options.online ? PlayOnline(options) : PlayApp(options);
    options.online ? TellOnlineStory(options) : TellStory(options);
} catch (const std::exception& failure) {
    fmt::print(stderr, "{}\n", failure.what());
    return 1;
}

// Plays a whole match on this machine and tells it as text.

#include <chrono>
#include <cstdlib>
#include <thread>

#include <set>
#include "apps/phone/Commentator.h"
#include "apps/phone/Phone.h"
#include "engine/net/NetworkPeer.h"
#include "engine/paint/ScreenFaults.h"
#include "engine/paint/Window.h"
#include "engine/picture/Png.h"
#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"

using namespace core;
using gameInteraction::MatchInfo;

namespace {

constexpr double frame = 1.0 / 60;

struct Options {
    uint64_t seed = 1;
    int level = 2;
    bool online = false;
    bool realTime = false;
    bool showLog = false;
    bool window = false;
};

constexpr const char* usage = R"(Plays a match against a bot and tells it point by point.
  --seed N       another match; the same number gives the same one (1)
  --level 1..3   how well the bot plays (2)
  --online       two phones play each other through a match server, over UDP
  --real-time    as long as a match takes
  --log          also what the game logs
)";

bool Parse(int count, char** words, Options& options) {
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        auto number = [&] { return i + 1 < count ? std::strtoull(words[++i], nullptr, 10) : 0; };
        if (word == "--seed")
            options.seed = number();
        else if (word == "--level")
            options.level = static_cast<int>(number());
        else if (word == "--online")
            options.online = true;
        else if (word == "--real-time")
            options.realTime = true;
        else if (word == "--window")
            options.window = true;
        else if (word == "--log")
            options.showLog = true;
        else
            return false;
    }
    return options.level >= 1 && options.level <= 3;
}

void WaitForFrame(const Options& options) {
    if (options.realTime) std::this_thread::sleep_for(std::chrono::duration<double>(frame));
}

/// Against one of the bots of this level.
MatchInfo AgainstBot(int level) {
    std::vector<character::BotConfig> bots = (*character::CharacterDataHandler::BotConfig)->Config;
    std::erase_if(bots, [&](const auto& bot) { return bot.difficultyLevel != level; });
    const character::BotConfig& bot = Chance().Pick(bots);

    MatchInfo match;
    match.myInfo = gameInteraction::UserInfo{.userId = "player", .userName = "Robin"};
    match.difficultyLevel = 1'000'000 + bot.id * 1'000;
    match.opponentArray = {{.userId = "bot", .userName = bot.name, .position = 1, .gameLevel = match.difficultyLevel}};
    return match;
}

MatchInfo AgainstPerson(uint16_t port, const char* name, const char* opponent) {
    Network().port = port;
    MatchInfo match;
    match.roomName = "court 1";
    match.gameServerAddress = "127.0.0.1";
    match.myInfo = gameInteraction::UserInfo{.userId = name, .userName = name};
    match.opponentArray = {{.userId = opponent, .userName = opponent, .position = 1}};
    return match;
}

double Milliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

/// In a window, with the mouse or a finger.
int PlayByHand(const Options& options) {
    Phone phone({.seed = options.seed, .showLog = options.showLog, .byHand = !getenv("AUTO"), .match = [&] {
                     return AgainstBot(options.level);
                 }});
    std::unique_ptr<Window> window;
    phone.With([&] { window = std::make_unique<Window>("Darize", getenv("HEIGHT") ? atoi(getenv("HEIGHT")) : 1080); });
    double last = Milliseconds(), step = 0, show = 0, world = 0, canvases = 0;
    int frames = 0, triangles = 0, calls = 0;
    for (bool open = true; open && !phone.Done();) {
        double now = Milliseconds();
        phone.With([&] { open = window->HandleEvents(); });
        phone.Step(std::min(now - last, 100.0) / 1000);
        last = now;
        double middle = Milliseconds();
        if (phone.Done()) break;
        phone.With([&] { window->Show(); });
        double end = Milliseconds();
        step += middle - now, show += end - middle, world += window->figures().world,
            canvases += window->figures().canvases, triangles += window->figures().triangles,
            calls += window->figures().calls;
        if (++frames % 300 == 0) {
            fmt::print("300 frames: step {:.2f} show {:.2f} (world {:.2f} canvases {:.2f}) ms, {} triangles {} calls\n",
                       step / 300, show / 300, world / 300, canvases / 300, triangles / 300, calls / 300);
            step = show = world = canvases = 0, triangles = calls = 0;
        }
        if (double used = Milliseconds() - now; used < 16.6)
            std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(16.6 - used));
    }
    phone.With([&] { window.reset(); });
    return phone.Failed() ? 1 : 0;
}

int PlayBot(const Options& options) {
    Phone phone({.seed = options.seed, .showLog = options.showLog, .match = [&] { return AgainstBot(options.level); }});
    int n = 0, every = getenv("EVERY") ? atoi(getenv("EVERY")) : 240;
    for (; !phone.Done(); WaitForFrame(options)) {
        phone.Step(frame);
        if (static std::set<std::string> known; getenv("CHECK") && !phone.Done() && n % 30 == 0)
            phone.With([&] {
                static std::set<std::string> last;
                std::set<std::string> now;
                for (auto& fault : FindScreenFaults()) {
                    if (last.contains(fault) && known.insert(fault).second) fmt::print("FAULT {} {}\n", n, fault);
                    now.insert(fault);
                }
                last = now;
            });
        if (getenv("CHECK")) ++n;
        if (getenv("PAINT") && !phone.Done() && ++n % every == 0 && n / every < 400)
            phone.With([&] {
                auto t0 = clock();
                Bitmap picture = Capture(540, 1080);
                fmt::print("paint {} {} ms\n", n / every, (clock() - t0) * 1000.0 / CLOCKS_PER_SEC);
                auto png = EncodePng(picture);
                FILE* file = fopen(fmt::format("{}/{:03}.png", getenv("PAINT"), n / every).c_str(), "wb");
                fwrite(png.data(), 1, png.size(), file);
                fclose(file);
            });
    }
    return phone.Failed() ? 1 : 0;
}

/// The first phone and the server tell the match.
int PlayOnline(const Options& options) {
    App server;
    server.log.echo = options.showLog;
    uint16_t port = server([] {
        FirebaseManager::Instance()->Initialize();
        GameServices::Init();
        GameServices::RemoteConfig().LoadRemoteConfig("", "");
        SceneObject::Make("Commentator")->Add<Commentator>();
        return match::MatchServer::Start({.port = 0, .gearFolder = "content/server"});
    });
    if (port == 0) return 1;
    Phone one({.seed = options.seed, .showLog = options.showLog, .match = [&] {
                   return AgainstPerson(port, "Robin", "Sunny");
               }});
    Phone two({.seed = options.seed + 1,
               .showLog = options.showLog,
               .champ = 1,
               .opponentChamp = 0,
               .tells = false,
               .match = [&] { return AgainstPerson(port, "Sunny", "Robin"); }});
    for (; !one.Done() || !two.Done(); WaitForFrame(options)) {
        server.Step(frame);
        one.Step(frame);
        two.Step(frame);
    }
    return one.Failed() || two.Failed() ? 1 : 0;
}

}

int main(int count, char** words) {
    Options options;
    if (!Parse(count, words, options)) {
        std::fputs(usage, stderr);
        return 2;
    }
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    if (options.window) return PlayByHand(options);
    return options.online ? PlayOnline(options) : PlayBot(options);
}

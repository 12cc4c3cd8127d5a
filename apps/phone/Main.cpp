// Plays a whole match on this machine and tells it as text.

#include <cstdlib>
#include <thread>

#include "apps/phone/Commentator.h"
#include "apps/phone/Phone.h"
#include "engine/net/NetworkPeer.h"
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

int PlayBot(const Options& options) {
    Phone phone({.seed = options.seed, .showLog = options.showLog, .match = [&] { return AgainstBot(options.level); }});
    for (; !phone.Done(); WaitForFrame(options)) phone.Step(frame);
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
    return options.online ? PlayOnline(options) : PlayBot(options);
}

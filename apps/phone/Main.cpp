// Plays a whole match on this machine and tells it as text.

#include <cstdlib>
#include <filesystem>

#include "apps/phone/Commentator.h"
#include "apps/phone/HostShell.h"
#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ShippedData.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/MatchScene.h"

using namespace core;
using character::CharacterDataHandler;

namespace {

struct Options {
    uint64_t seed = 1;
    int level = 2;
    bool realTime = false;
    bool showLog = false;
};

constexpr const char* usage = R"(Plays a match against a bot and tells it point by point.
  --seed N       another match; the same number gives the same one (1)
  --level 1..3   how well the bot plays (2)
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
        else if (word == "--real-time")
            options.realTime = true;
        else if (word == "--log")
            options.showLog = true;
        else
            return false;
    }
    return options.level >= 1 && options.level <= 3;
}

/// The files of a phone that was never used, so that a seed always gives the same match.
struct NewPhone {
    std::string home = std::filesystem::temp_directory_path() / "darize-phone-XXXXXX";
    NewPhone() {
        if (!mkdtemp(home.data())) throw std::runtime_error("no folder for the phone's files");
    }
    ~NewPhone() { std::filesystem::remove_all(home); }
};

void StartServices() {
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    GameServices::RemoteConfig().LoadRemoteConfig("", "");
}

/// The player has the first champ of the collection that ships, the bot another one.
void ChooseChamps() {
    character::ShippedData::Load();
    CharacterDataHandler::OpponentCharacterSelected((*CharacterDataHandler::CharactersInfo)->back());
}

/// Against one of the bots of this level.
gameInteraction::MatchInfo ChooseMatch(int level) {
    std::vector<character::BotConfig> bots = (*CharacterDataHandler::BotConfig)->Config;
    std::erase_if(bots, [&](const auto& bot) { return bot.difficultyLevel != level; });
    const character::BotConfig& bot = Chance().Pick(bots);

    gameInteraction::MatchInfo match;
    match.myInfo = gameInteraction::UserInfo{.userId = "player", .userName = "Robin"};
    match.difficultyLevel = 1'000'000 + bot.id * 1'000;
    match.opponentArray = {{.userId = "bot", .userName = bot.name, .position = 1, .gameLevel = match.difficultyLevel}};
    return match;
}

}

int main(int count, char** words) {
    Options options;
    if (!Parse(count, words, options)) {
        std::fputs(usage, stderr);
        return 2;
    }
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    NewPhone files;
    App phone;
    phone.log.echo = options.showLog;
    phone.random = std::make_unique<SeededRandom>(options.seed);
    Ref<HostShell> host = phone([&] {
        Device::Current->home = files.home;
        StartServices();
        match::MatchScene::Register();
        Scenes::Load(match::MatchScene::name);
        phone.Step(0);
        ChooseChamps();
        SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
        SceneObject::Make("Commentator")->Add<Commentator>();
        return SceneObject::Make("Host")->Add<HostShell>(
            [&](HostShell& shell) { shell.match = ChooseMatch(options.level); });
    });
    if (options.realTime) phone.Run();
    while (!phone.Quitting()) phone.Step(1.0 / 60);
    return host->failed ? 1 : 0;
}

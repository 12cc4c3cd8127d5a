#include "apps/phone/Matches.h"

#include "engine/net/NetworkPeer.h"
#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"

using namespace engine;
using gameInteraction::MatchInfo;

MatchInfo AgainstBot(int level) {
    const std::vector<character::BotConfig>& all = (*character::CharacterDataHandler::BotConfig)->Config;
    std::vector<character::BotConfig> bots = all;
    std::erase_if(bots, [&](const auto& bot) { return bot.difficultyLevel != level; });
    const character::BotConfig& bot = Chance().Pick(bots.empty() ? all : bots);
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

/*
 * Builds a match between a fixed local player and a bot drawn at random from those of the level.
 */
#include "apps/phone/Matches.h"

#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"

using namespace engine;
using gameInteraction::MatchInfo;

MatchInfo AgainstBot(int level) {
    const std::vector<character::BotConfig>& all = (*character::CharacterDataHandler::BotConfig)->Config;
    std::vector<character::BotConfig> bots = all;
    std::erase_if(bots, [&](const auto& bot) { return bot.difficultyLevel != level; });
    // A level without bots falls back to all of them.
    const character::BotConfig& bot = Chance().Pick(bots.empty() ? all : bots);
    MatchInfo match;
    match.myInfo = gameInteraction::UserInfo{.userId = "player", .userName = "Robin"};
    // The bot's id becomes part of the level: id 7 gives 1,007,000.
    match.difficultyLevel = 1'000'000 + bot.id * 1'000;
    match.opponentArray = {{.userId = "bot", .userName = bot.name, .position = 1, .gameLevel = match.difficultyLevel}};
    return match;
}

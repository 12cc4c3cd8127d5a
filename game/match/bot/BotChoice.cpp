/*
 * Picks a bot's settings by id or by level, and hands back an empty result when nothing fits.
 * OfLevel first tries to read a bot id out of the level, and otherwise filters by difficulty and
 * draws one.
 */
#include "game/match/bot/BotChoice.h"

#include "game/match/bot/EncodedBotLevel.h"

namespace match {

BotChoice::Chosen BotChoice::WithId(const Bots& bots, int id) {
    auto found = std::ranges::find(bots, id, &character::BotConfig::id);
    return found == bots.end() ? Chosen() : *found;
}

bool BotChoice::IsKnownLevel(int level) { return level <= 3 || EncodedBotLevel::Parse(level); }

BotChoice::Chosen BotChoice::OfLevel(const Bots& bots, int level, bool isFue) {
    if (auto encoded = EncodedBotLevel::Parse(level)) {
        Chosen bot = WithId(bots, encoded->botId);
        CustomLogger::Log(Fill("Bot parsed ({0}): botId = {1}, characterId = {2}. Bot: {3}", level, encoded->botId,
                               encoded->characterId, bot ? bot->name : ""));
        return bot;
    }
    auto ofDifficulty = [&](int wanted) {
        Bots fitting = bots;
        std::erase_if(fitting, [&](const auto& bot) { return bot.difficultyLevel != wanted; });
        return fitting;
    };
    Bots candidates = ofDifficulty(level);
    // One step toward 0, or up from 0 and below: level 3 falls back to 2, level 0 to 1.
    if (candidates.empty()) candidates = ofDifficulty(level > 0 ? level - 1 : level + 1);
    if (candidates.empty()) candidates = bots;
    return isFue && !candidates.empty() ? candidates.front() : Draw(candidates);
}

BotChoice::Chosen BotChoice::Draw(const Bots& bots) {
    if (bots.empty()) return std::nullopt;
    // The upper bound of the whole-number range is itself left out; a single bot gives Range(0, 0)
    // and so index 0.
    return bots[static_cast<size_t>(Chance().Range(0, static_cast<int>(bots.size()) - 1))];
}

}

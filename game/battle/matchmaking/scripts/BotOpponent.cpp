/*
 * Picks the settings of a bot and applies them to the champ it plays with. ChooseConfig tries a
 * debug id, then the level asked for, then a random draw, and gives nothing only when no bots are
 * known. BotCharSetup then writes the chosen grade, rarity and gear into the champ it is handed,
 * while SetBotCharacterDifficulty sets a grade from the difficulty alone.
 */
#include "game/battle/matchmaking/scripts/BotOpponent.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/NftExtensions.h"
#include "game/character/model/References.h"
#include "game/match/bot/BotChoice.h"

namespace battle::scripts {

using namespace character;
using match::BotChoice;

namespace {

BotChoice::Chosen ChooseAsAsked(const BotChoice::Bots& bots, std::optional<int> gameLevel, bool isFue) {
    // -1 means that no bot is forced, so 0 is a valid id. A forced bot wins over any level.
    if (int forced = *References::Instance ? References::Instance->debugBotID : -1; forced >= 0) {
        CustomLogger::Log(Fill("Debug bot ID specified, using debug id of {0}. ", forced));
        return BotChoice::WithId(bots, forced);
    }
    if (!gameLevel) return std::nullopt;
    if (BotChoice::IsKnownLevel(*gameLevel)) return BotChoice::OfLevel(bots, *gameLevel, isFue);
    CustomLogger::LogError(
        Fill("Couldn't find a valid bot config! gameLevel={0}. GameLevel values should be >= 1000000 "
             "or <= 3. Assigning a default bot config.",
             *gameLevel));
    // An unknown level is settled here by a draw, so the caller's fallback is left for a missing
    // level or a search that found no bot.
    return BotChoice::Draw(bots);
}

}

void BotOpponent::SetBotCharacterDifficulty(CharacterModelInfoData& champ, int difficultyLevel) {
    champ.grade = difficultyLevel == 3 ? 14 : difficultyLevel == 2 ? 7 : 1;
}

std::optional<BotConfig> BotOpponent::ChooseConfig(std::optional<int> gameLevel, bool isFue) {
    auto known = *CharacterDataHandler::BotConfig;
    // From here on there is at least one bot to draw, which is why the result below is used
    // unchecked.
    if (!known || known->Config.empty()) return std::nullopt;
    if (auto asked = ChooseAsAsked(known->Config, gameLevel, isFue)) return asked;
    auto drawn = BotChoice::Draw(known->Config);
    CustomLogger::LogError(Fill("Failed to find a bot for specified gameLevel. GameLevel value={0}). New config={1}",
                                gameLevel ? std::to_string(*gameLevel) : "empty", drawn->id));
    return drawn;
}

void BotOpponent::BotCharSetup(const BotConfig& config, CharacterModelInfoData& champ) {
    // A negative grade counts as 0.
    champ.grade = std::max(config.Grade, 0);
    champ.SetRarity(config.Rarity);
    CustomLogger::Log("GEAR_BOT", Fill("Bot {0} initialized with Grade: {1} and Rarity: {2}", config.id, config.Grade,
                                       champ.CharacterConfig()->rarity));
    NftExtensions::AddBotConfigGearToNft(champ, config);
    CustomLogger::Log("GEAR_BOT", Fill("Bot {0} {1} Head - {2}, Feet - {3}, Outfit - {4},Racket - {5}", config.id,
                                       champ.useBotGear ? "initialized with following Gear:"
                                                        : "not initialized with Gear. Config is as follows:",
                                       config.Headwear, config.Feet, config.Outfit, config.Racket));
}

}

/*
 * Builds a stage's opponent out of the JSON config in its user record, then dresses the champ from
 * a bot's gear. The name is set first, so it is there even when the config can't be read.
 */
#include "game/story/StoryOpponent.h"

#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "game/character/NftExtensions.h"
#include "game/match/bot/BotChoice.h"
#include "game/match/bot/EncodedBotLevel.h"

namespace story {

namespace {

void CreateOpponentGearSlot(character::CharacterModelInfoData& champ, int32_t gameLevel, bool forceAddGear) {
    // An unreadable level, a bot config that hasn't come or an unknown bot id all end in the log,
    // and the champ goes without bot gear.
    auto level = match::EncodedBotLevel::Parse(gameLevel);
    const auto& bots = *character::CharacterDataHandler::BotConfig;
    auto bot = level && bots ? match::BotChoice::WithId(bots->Config, level->botId) : std::nullopt;
    if (!bot) return CustomLogger::Log("StoryMissionBrief", "CreateOpponentGearSlot Bot config not found!");
    if (bot->displayGear || forceAddGear) NftExtensions::AddBotConfigGearToNft(champ, *bot);
}

}

StoryOpponent::StoryOpponent(const Stage& stage, const Stage& gearOf, bool forceAddGear) {
    const authentication::LeanUser& user = stage.Params().OpponentModel;
    name = user.UserName;
    character::MatchMakingCharacterConfig config;
    if (!TryReadJson(user.CustomGameData, config)) return;
    seasonName = config.seasonName;
    // Reset, so that a failed read can't leave a half-filled champ to be dressed below.
    if (!TryReadJson(config.character, champ)) champ = nullptr;
    if (champ) CreateOpponentGearSlot(*champ, gearOf.Params().OpponentModel.GameLevel, forceAddGear);
}

}

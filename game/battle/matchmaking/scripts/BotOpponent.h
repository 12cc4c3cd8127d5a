#pragma once

#include "game/character/BotConfig.h"
#include "game/character/CharacterModelInfoData.h"

namespace battle::scripts {

/// Turns the champ that a bot brings into the one that it plays with.
class BotOpponent {
public:
    /// Until its settings are known.
    static void SetBotCharacterDifficulty(character::CharacterModelInfoData& champ, int difficultyLevel);
    /// Any bot when the level names none; none only when no bot is known at all.
    static std::optional<character::BotConfig> ChooseConfig(std::optional<int> gameLevel, bool isFue);
    /// Grade, rarity and gear.
    static void BotCharSetup(const character::BotConfig& config, character::CharacterModelInfoData& champ);
};

}

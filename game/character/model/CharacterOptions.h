/*
 * Holds a list of champ display configs, and a record that wraps this list in a single field.
 */
#pragma once

#include <vector>

#include "engine/data/Record.h"
#include "game/character/CharacterDisplayConfig.h"

namespace character {

/// Champ metadata for those who make content.
struct CharacterOptions {
    std::vector<CharacterDisplayConfig> Characters;
};
RECORD(CharacterOptions, Characters)

struct CharacterOptionsSO {
    // Qualified, as the field is called like its type.
    character::CharacterOptions CharacterOptions;
};
RECORD(CharacterOptionsSO, CharacterOptions)

}

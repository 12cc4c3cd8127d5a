#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace character {

/// The champ that a player shows to others, kept as JSON text in the custom game data of the user's record.
struct MatchMakingCharacterConfig {
    /// The champ's record, itself as JSON text.
    Text character;
    Text seasonName;
};
RECORD(MatchMakingCharacterConfig, character, seasonName)

}

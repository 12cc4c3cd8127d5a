#pragma once

#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {

/// What players read for the play style of a champ's metadata.
struct CharacterPlayStyleData {
    engine::Text Type;
    engine::Text DisplayName;
};
RECORD(CharacterPlayStyleData, Type, DisplayName)

struct RemoteCharacterPlayStyleData {
    std::vector<CharacterPlayStyleData> CharacterPlayStyle;
};
RECORD(RemoteCharacterPlayStyleData, CharacterPlayStyle)

}

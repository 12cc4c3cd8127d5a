#include "game/character/CharacterModelInfoData.h"

namespace character {

std::string CharacterModelInfoData::GetNftPlayStyle() const {
    auto config = CharacterConfig();
    return config ? config->GetNftPlayStyle().Str() : "";
}

}

#include "game/match/simulation/GameplayCharacterInfo.h"

#include "game/character/CharacterModelInfoData.h"

namespace match {

GameplayCharacterInfo::GameplayCharacterInfo(const character::CharacterModelInfoData& champ)
    : UserId(champ.userId), Name(champ.Name()), Animation(champ.Animation()), PlayStyle(champ.GetNftPlayStyle()) {}

}

/*
 * Builds a character's match info from its model data, looking up the animation in the shared
 * attribute maps.
 */
#include "game/match/simulation/GameplayCharacterInfo.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/NFTAttributeMapping.h"

namespace match {

GameplayCharacterInfo::GameplayCharacterInfo(const character::CharacterModelInfoData& champ)
    : UserId(champ.userId), Name(champ.Name()), PlayStyle(champ.GetNftPlayStyle()) {
    using character::NFTAttributeMapping;
    auto maps = *character::CharacterDataHandler::NFTAttributeMaps;
    // Without the maps, Animation keeps its default and the other fields are still filled.
    if (maps) Animation = NFTAttributeMapping::ValueOf(maps->AnimationMapping, champ.Animation().Str());
}

}

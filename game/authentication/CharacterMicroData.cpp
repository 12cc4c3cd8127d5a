/*
 * Copies from a champ's full model the few facts that a match shares, with its rarity as text and
 * its gear as GameplayGear gives it.
 */
#include "game/authentication/CharacterMicroData.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"

namespace character {

CharacterMicroData::CharacterMicroData(CharacterModelInfoData& champ)
    : characterId(champ.characterId),
      characterType(champ.characterType),
      playStyle(champ.GetNftPlayStyle()),
      gears(champ.GameplayGear()),
      rarity(CharacterModelUtility::GetRarityAsString(champ)) {}

}

#pragma once

#include "game/authentication/LeanUser.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ItemList.h"

namespace battle::scripts {

/// A record of its own of the champ that a player brings; null when he names none, or it can't be read or shown.
inline character::Item BroughtChamp(authentication::LeanUser player) {
    character::Item champ = player.CustomGameData.IsNone() ? nullptr : player.GetCharacterModelData();
    return champ && champ->CharacterConfig() ? champ : nullptr;
}

}

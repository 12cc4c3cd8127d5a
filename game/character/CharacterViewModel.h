#pragma once

#include "engine/object/Ref.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

class CharacterModel;

/// A champ of the lobby with its 3D model.
struct CharacterViewModel {
    Item Data;
    Ref<CharacterModel> View;
};

}

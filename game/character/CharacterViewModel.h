#pragma once

#include "engine/object/Ref.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/character/ItemViewModel.h"

namespace character {

class CharacterModel;

/// A champ of the lobby with its 3D model.
class CharacterViewModel : public ItemViewModel {
public:
    CharacterViewModel(Item data, Ref<CharacterModel> view);

    Item Data;
    Ref<CharacterModel> View;

    std::string GetDisplayName() const override;
};

/// The carousel's item shares it with the list of spawned champs.
using SpawnedChamp = std::shared_ptr<CharacterViewModel>;
using SpawnedChamps = std::vector<SpawnedChamp>;

}

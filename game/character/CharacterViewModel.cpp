/*
 * Ties a champ's record to its model in the lobby and takes the display name from the record.
 */
#include "game/character/CharacterViewModel.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModel.h"

namespace character {

CharacterViewModel::CharacterViewModel(Item data, Ref<CharacterModel> view) : Data(std::move(data)), View(view) {}

// Data must not be null.
std::string CharacterViewModel::GetDisplayName() const { return Data->GetCharacterDisplayName(false).Str(); }

}

/*
 * Fills the stores from packaged files: gear templates first, then the key-value tables, then the
 * champs, and at last the selection. When a file is missing, the tables are read from empty text
 * and the collection from an empty list. The shipped tables go through ReadKeyValuePairs, the same
 * way in that the server's tables take.
 */
#include "game/character/ShippedData.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/model/PlainChamps.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/NftTemplateConfig.h"

namespace character {

void ShippedData::Load() {
    gear::GearModelInfo::Instance()->HandleGearModelInfo(200, gear::NftTemplateConfig::LoadNftTemplateConfig());
    ReadKeyValuePairs(
        FromStored<gameContent::KeyValuePairData>(Packaged().ReadText("StaticData/KeyValuePairs.json").value_or("")));

    PlainChamps::Load();
    CharacterModelInfo& store = *CharacterModelInfo::Instance();
    store.HandleCharactersModelInfo(Packaged().ReadText("StaticData/Collection.json").value_or("[]"));
    CharacterDataHandler::SetCharacterOptions(store.revealedCharacterModelInfos);
    // Comes after the options are set, and is skipped when there is no active champ.
    if (Item champ = CharacterDataHandler::GetActiveCharacterData())
        CharacterDataHandler::CharacterSelectionChanged(champ);
}

// Hands the same pairs to four readers in turn, each under a guard of its own that carries the
// table's name.
void ShippedData::ReadKeyValuePairs(const gameContent::KeyValuePairData& pairs) {
    gear::GearModelInfo& gear = *gear::GearModelInfo::Instance();
    // A table that can't be read doesn't keep the others from their readers.
    Guarded("Gear sets", [&] { gear.SetGearSetModelInfo(pairs); });
    Guarded("Gear abilities", [&] { gear.SetGearAbilitiesModelInfo(pairs); });
    Guarded("Grade levels", [&] { CharacterModelInfo::Instance()->SetGradeLevelsInfo(pairs); });
    Guarded("Bots", [&] { CharacterDataHandler::LoadBotConfigData(pairs); });
}

}

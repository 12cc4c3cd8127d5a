#include "game/character/FreeGearSlots.h"

#include <set>

#include "engine/app/Global.h"
#include "game/api/NetworkResponse.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"

namespace character {

namespace {

/// By champ and kind.
Global<std::set<std::pair<std::string, std::string>>> asked;

}

void FreeGearSlots::Open(const CharacterModelInfoData& champ, const GearSlots& slot) {
    std::pair key(champ.characterId.Str(), slot.gearSubType.Str());
    if (!asked->insert(key).second) return;
    CharactersModelInfoUseCase::Instance()->UnlockGearSlot(
        champ.characterId, champ.characterType, slot.gearSubType, [key](const api::NetworkResponse& answer) {
            asked->erase(key);
            if (answer.isSuccess) CharacterModelInfo::Instance()->UpdateCharacterDataPostGearSlotUnlock(answer);
        });
}

void FreeGearSlots::OpenAll(const CharacterModelInfoData& champ) {
    for (const GearSlots& slot : std::vector(champ.gearSlots.begin(), champ.gearSlots.end()))
        if (!slot.slotUnlock && slot.AutoUnlock()) Open(champ, slot);
}

}

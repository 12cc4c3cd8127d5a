/*
 * Asks the server to open free gear slots, with one shared table of times that holds back repeats
 * per champ and slot kind.
 */
#include "game/character/FreeGearSlots.h"

#include <limits>
#include <map>

#include "engine/app/Global.h"
#include "game/api/NetworkResponse.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"

namespace character {

namespace {

constexpr double SecondsAfterFailure = 10;

/// By champ and kind: when it may be asked for again.
Global<std::map<std::pair<std::string, std::string>, double>> nextRequest;

}

void FreeGearSlots::Open(const CharacterModelInfoData& champ, const GearSlots& slot) {
    std::pair key(champ.characterId.Str(), slot.gearSubType.Str());
    // A new key starts at 0, so the first request passes.
    double& next = (*nextRequest)[key];
    if (Time().realTime < next) return;
    // Blocks repeats until an answer arrives. It is set before the call, so an immediate answer's
    // time is not overwritten.
    next = std::numeric_limits<double>::infinity();
    CharactersModelInfoUseCase::Instance()->UnlockGearSlot(
        champ.characterId, champ.characterType, slot.gearSubType, [key](const api::NetworkResponse& answer) {
            (*nextRequest)[key] = Time().realTime + SecondsAfterFailure;
            if (answer.isSuccess) CharacterModelInfo::Instance()->UpdateCharacterDataPostGearSlotUnlock(answer);
        });
}

void FreeGearSlots::OpenAll(const CharacterModelInfoData& champ) {
    // Walks a copy, so an answer that changes the champ's slots cannot disturb the loop.
    for (const GearSlots& slot : std::vector(champ.gearSlots.begin(), champ.gearSlots.end()))
        if (!slot.slotUnlock && slot.AutoUnlock()) Open(champ, slot);
}

}

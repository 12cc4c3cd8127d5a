#pragma once

#include "game/character/GearSlots.h"
#include "game/character/ItemList.h"

namespace character {

/// The server opens a gear slot without a fee only when it is asked. Several screens find such slots at one moment:
/// each is asked for once, and again some seconds after a refusal.
struct FreeGearSlots {
    static void Open(const CharacterModelInfoData& champ, const GearSlots& slot);
    static void OpenAll(const CharacterModelInfoData& champ);
};

}

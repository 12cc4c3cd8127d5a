#include "game/match/abilities/AbilitySlot.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/match/network/MatchSetup.h"

namespace match {

const character::GearSlots* AbilitySlot::Find(const std::string& gearSubType) {
    auto champ = MatchSetup::Current->selectedChamp;
    if (!champ) return nullptr;
    for (const auto& slot : champ->gearSlots)
        if (slot.gearSubType == gearSubType) return &slot;
    return nullptr;
}

bool AbilitySlot::IsOpen(const character::GearSlots& slot) { return slot.slotUnlock || slot.AutoUnlock(); }

}

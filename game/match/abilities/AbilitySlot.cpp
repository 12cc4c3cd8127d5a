/*
 * Reads the champ from the current match setup at each call, so Find also returns null while no
 * champ is chosen.
 */
#include "game/match/abilities/AbilitySlot.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/match/network/MatchSetup.h"

namespace match {

const character::GearSlots* AbilitySlot::Find(const std::string& gearSubType) {
    const auto& champ = MatchSetup::Current->selectedChamp;
    return champ ? champ->FindGearSlot(gearSubType) : nullptr;
}

bool AbilitySlot::IsOpen(const character::GearSlots& slot) { return slot.slotUnlock || slot.AutoUnlock(); }

}

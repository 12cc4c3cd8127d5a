/*
 * Asks for a tap on a champ who wears nothing while the player owns gear, and completes as soon as
 * he wears some. Apart from that, a routine begun in OnStart() opens the champ's free slots,
 * whatever IsWanted() says.
 */
#include "game/launchpad/guide/FuePlaygroundGear.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/FreeGearSlots.h"
#include "game/character/ItemFees.h"
#include "game/launchpad/guide/SlotChoice.h"

namespace fue {

void FuePlaygroundGear::OnStart() { StartRoutine(CheckForAutoUnlock()); }

Routine FuePlaygroundGear::CheckForAutoUnlock() {
    // The selected champ is dereferenced below, so the routine must wait for one.
    co_await Until([] {
        return *character::CharacterDataHandler::SelectedCharacter && (*character::ItemFees::Current)->AreLoaded();
    });
    character::FreeGearSlots::OpenAll(**character::CharacterDataHandler::SelectedCharacter);
}

// Both slots must be open, or at least one of them free.
bool FuePlaygroundGear::IsWanted() {
    if (!*character::CharacterDataHandler::AreAllCharactersLoaded) return false;
    if (SlotChoice::Worn() > 0) return Complete(), false;
    if (character::CharacterModelInfo::Instance()->GearModelInfoDatas.empty()) return false;
    // Free slots aren't counted: one open slot and one that must be paid for give 1, which passes.
    return SlotChoice::CountClosed() < 2;
}

}

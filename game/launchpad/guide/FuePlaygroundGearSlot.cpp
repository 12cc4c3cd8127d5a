/*
 * Asks for the tap while a locked slot can be paid for and opened, and completes when no slot is
 * locked or the post-unlock step is done.
 */
#include "game/launchpad/guide/FuePlaygroundGearSlot.h"

#include "game/character/CharacterDataHandler.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/launchpad/guide/SlotChoice.h"

namespace fue {

bool FuePlaygroundGearSlot::IsWanted() {
    if (!*character::CharacterDataHandler::AreAllCharactersLoaded) return false;
    const character::GearSlots* slot = SlotChoice::Locked();
    if (!slot || FueManager::Instance()->IsFueStepCompleted(Constant::FUE_GEAR_EQUIP_POST_SLOT_UNLOCK))
        return Complete(), false;
    // A free slot is opened here without the player, and the step holds back for that call.
    return !SlotChoice::OpenFree() && SlotChoice::CanOpen(*slot);
}

}

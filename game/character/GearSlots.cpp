/*
 * Prices a locked slot for the carousel champ; without such a champ the answer is false before
 * *champ is read.
 */
#include "game/character/GearSlots.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/ItemFees.h"

namespace character {

bool GearSlots::AutoUnlock() const {
    Item champ = CharacterDataHandler::CarouselCharacter();
    const ItemFees& fees = **ItemFees::Current;
    return !slotUnlock && champ && fees.IsFree(fees.GetGearSlotFee(*champ, gearSubType));
}

}

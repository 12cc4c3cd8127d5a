/*
 * Finds the first gear card in the open list; if that card is for default gear there is none, and
 * later cards aren't tried.
 */
#include "game/launchpad/guide/GearCardStep.h"

namespace fue {

Ref<inventory::CharacterGearInfoCard> GearCardStep::Card() const {
    if (!racketGearInfo || !racketGearInfo->Owner().ActiveInHierarchy()) return nullptr;
    auto card = racketGearInfo->Owner().GetInChildren<inventory::CharacterGearInfoCard>();
    return card && !card->IsDefaultGear ? card : nullptr;
}

}
